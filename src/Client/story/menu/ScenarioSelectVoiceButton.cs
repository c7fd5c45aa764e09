namespace Tivane;

/// <summary>Turns the voices on and off, here and in the options alike.</summary>
public sealed class ScenarioSelectVoiceButton : Component, IUpdate
{
    [FromScene] private ImageToggle[] voiceButtonImages = [];
    [FromScene] private StandardText voiceButtonText = null!;
    private bool isOn;

    private static LocalData Data => LocalDataService.Instance.Data!;

    /// <summary>Shows what is stored. The options may lie over it, and store what was chosen there only when the server knows it.</summary>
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
