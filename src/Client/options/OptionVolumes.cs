namespace Tivane;

/// <summary>The gauges of a tab of the options. What they show counts only once it is applied.</summary>
public abstract class OptionVolumes : Component
{
    /// <summary>A button has just muted something: the next change of a gauge is not shown.</summary>
    private bool isMute;

    protected void Bind(Gauge gauge, Action? onChange = null) => gauge.Slider.OnValueChanged.Add(_ =>
    {
        if (!isMute)
        {
            gauge.SetText();
            onChange?.Invoke();
        }
        isMute = false;
    });

    protected void Bind(StandardButton muteButton, ImageToggle muteButtonImage) => muteButton.OnClick.Add(() =>
    {
        muteButtonImage.IsOn = !muteButtonImage.IsOn;
        isMute = true;
    });

    protected static void Show(LocalData data, SoundUlvoConfig.Group group, Gauge gauge, ImageToggle muteButtonImage)
    {
        muteButtonImage.IsOn = !data.MuteOf(group);
        gauge.NowValue = data.VolumeOf(group);
    }

    protected static void Store(LocalData data, SoundUlvoConfig.Group group, Gauge gauge, ImageToggle muteButtonImage)
    {
        data.MuteOf(group) = !muteButtonImage.IsOn;
        data.VolumeOf(group) = (int)gauge.NowValue;
    }
}
