namespace Tivane;

/// <summary>What one of the idols says on a screen.</summary>
public sealed class CharacterVoiceId
{
    public string characterId = "";
    public string voiceId = "";
}
