namespace Tivane;

/// <summary>Base of the option tabs that contain volume gauges. Their values are stored only when the player applies them.</summary>
public abstract class OptionVolumes : Component
{
    protected void Bind(Gauge gauge, Action? onChange = null) => gauge.Slider.OnValueChanged.Add(_ =>
    {
        gauge.SetText();
        onChange?.Invoke();
    });

    protected void Bind(StandardButton muteButton, ImageToggle muteButtonImage) =>
        muteButton.OnClick.Add(() => muteButtonImage.IsOn = !muteButtonImage.IsOn);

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
