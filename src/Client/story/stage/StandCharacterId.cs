namespace Tivane;

/// <summary>How an idol looks where she is known by her id alone.</summary>
public sealed class StandCharacterId
{
    public string characterId = "";

    /// <summary>Her dress and pose.</summary>
    public int bodyId;

    /// <summary>Her mood.</summary>
    public int faceId;
}
