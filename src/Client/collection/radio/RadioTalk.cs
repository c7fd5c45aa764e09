namespace Tivane;

/// <summary>A line on the radio, in a bubble beside the face of whoever says it.</summary>
public sealed class RadioTalk : Component
{
    [FromScene] private ImageSelector charaIcon = null!, messageFrame = null!;
    [FromScene] private Image charaNameBack = null!;
    [FromScene] private StandardText charaName = null!, message = null!;

    /// <summary>Shown where there is a voice.</summary>
    [FromScene] private SceneObject voiceButton = null!;

    public void Initialize(RadioTalkStruct talkStruct)
    {
        charaIcon.SelectedKey = messageFrame.SelectedKey = talkStruct.CharacterId;
        charaNameBack.Color = IdolColor.Of(talkStruct.CharacterId);
        charaName.SetTextId("IdolName" + talkStruct.CharacterId);
        // Line breaks travel as two characters.
        message.SetTextId(talkStruct.Text.Replace("\\n", "\n"));
        voiceButton.Active = talkStruct.IsVoiced;
    }
}
