namespace Tivane;

/// <summary>Button that switches voices on and off. The options screen changes the same setting.</summary>
public sealed class ScenarioSelectVoiceButton : Component, IUpdate
{
    [FromScene] private ImageToggle[] voiceButtonImages = [];
    [FromScene] private StandardText voiceButtonText = null!;
    private bool isOn;

    private static LocalData Data => LocalDataService.Instance.Data!;

    /// <summary>
    /// Shows whether voices are switched on. The stored setting is read in every frame, because it may change while the options screen is open over
    /// this button.
    /// </summary>
    public void Update()
    {
        if (isOn == Data.IsMuteVoice) SetVoiceButton(!Data.IsMuteVoice);
    }

    protected override void OnCreate() => SetVoiceButton(!Data.IsMuteVoice);

    private void OnClickVoiceButton()
    {
        Data.IsMuteVoice = !Data.IsMuteVoice;
        UpdateVoiceSetting();
    }

    private void SetVoiceButton(bool isOn)
    {
        this.isOn = isOn;
        foreach (var image in voiceButtonImages) image.IsOn = isOn;
        voiceButtonText.SetTextId(isOn ? "ScenarioSelect013" : "ScenarioSelect014");
        voiceButtonText.ShowChosen(isOn);
    }

    private static void UpdateVoiceSetting()
    {
        LocalDataService.Instance.SaveData();
        OptionHelper.SetApplyVolume("Voice");
    }
}
