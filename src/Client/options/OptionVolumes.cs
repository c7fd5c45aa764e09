namespace Tivane;

/// <summary>Base of the option tabs that contain volume gauges. Their values are stored only when the player applies them.</summary>
public abstract class OptionVolumes : Component
{
    protected void Bind(Gauge gauge, Action? onChange = null) => gauge.Slider.OnValueChanged.Add(_ =>
    {
        gauge.SetText();
        onChange?.Invoke();
    });

    protected void Bind(Gauge gauge, StandardButton muteButton, ImageToggle muteButtonImage)
    {
        Bind(gauge);
        muteButton.OnClick.Add(() => muteButtonImage.IsOn = !muteButtonImage.IsOn);
    }

    protected static void Show(LocalData data, SoundUlvoConfig.Group group, Gauge gauge, ImageToggle muteButtonImage)
    {
        gauge.NowValue = data.VolumeOf(group);
        muteButtonImage.IsOn = !data.MuteOf(group);
    }

    protected static void Store(LocalData data, SoundUlvoConfig.Group group, Gauge gauge, ImageToggle muteButtonImage)
    {
        data.MuteOf(group) = !muteButtonImage.IsOn;
        data.VolumeOf(group) = (int)gauge.NowValue;
    }
}
