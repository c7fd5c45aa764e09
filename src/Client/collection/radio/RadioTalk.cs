namespace Tivane;

/// <summary>A line of a radio show in a speech bubble, with the speaker's face and name.</summary>
public sealed class RadioTalk : Component
{
    [FromScene] private ImageSelector charaIcon = null!, messageFrame = null!;
    [FromScene] private Image charaNameBack = null!;
    [FromScene] private StandardText charaName = null!, message = null!;

    /// <summary>Icon that marks a line of the radio show that has a voice.</summary>
    [FromScene] private SceneObject voiceButton = null!;

    public void Initialize(RadioTalkStruct talkStruct)
    {
        charaIcon.SelectedKey = messageFrame.SelectedKey = talkStruct.CharacterId;
        charaNameBack.Color = IdolColor.Of(talkStruct.CharacterId);
        charaName.SetTextId("IdolName" + talkStruct.CharacterId);
        // In the server's data, a line break is written as the two characters backslash and n.
        message.SetTextId(talkStruct.Text.Replace("\\n", "\n"));
        voiceButton.Active = talkStruct.IsVoiced;
    }
}
