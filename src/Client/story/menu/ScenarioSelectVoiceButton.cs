using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Turns the voices on and off, here and in the options alike.</summary>
public sealed class ScenarioSelectVoiceButton : Component, IViewDidLoadHandler
{
    [FromScene] private ImageToggle[] voiceButtonImages = [];
    [FromScene] private StandardText voiceButtonText = null!;
    [FromScene] private APIReceiveHandler receiver = null!;
    private bool isOn;

    private static LocalData Data => LocalDataService.Instance.Data!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        SetVoiceButton(!Data.IsMuteVoice);
        receiver.AddReceiver(new APIReceiver<UserOptionSettingsStruct> { OnReceive = _ => SetVoiceButton(!Data.IsMuteVoice) });
        yield break;
    }

    private void OnClickVoiceButton()
    {
        SetVoiceButton(!isOn);
        UpdateVoiceSetting();
    }

    private void SetVoiceButton(bool isOn)
    {
        this.isOn = isOn;
        foreach (var image in voiceButtonImages) image.IsOn = isOn;
        voiceButtonText.SetTextId(isOn ? "ScenarioSelect013" : "ScenarioSelect014");
        voiceButtonText.ShowChosen(isOn);
    }

    private void UpdateVoiceSetting()
    {
        Data.IsMuteVoice = !isOn;
        LocalDataService.Instance.SaveData();
        OptionHelper.SetApplyVolume("Voice");
    }
}
