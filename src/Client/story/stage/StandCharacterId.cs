namespace Tivane;

/// <summary>Which pictures show an idol on screens that have only her character id.</summary>
public sealed class StandCharacterId
{
    public string characterId = "";

    /// <summary>Id of the idol's body picture, which shows one dress in one pose.</summary>
    public int bodyId;

    /// <summary>Id of the idol's facial expression.</summary>
    public int faceId;
}
