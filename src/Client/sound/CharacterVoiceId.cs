namespace Tivane;

/// <summary>The voice line that a screen has for one idol.</summary>
public sealed class CharacterVoiceId
{
    public string characterId = "";
    public string voiceId = "";
}
