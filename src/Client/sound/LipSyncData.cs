namespace Tivane;

/// <summary>Mouth movements of an idol for one voice line.</summary>
public sealed class LipSyncData
{
    public TimeKeyPair[] Timeline = [];

    /// <summary>A hash of the timeline. The game doesn't read it.</summary>
    public string Hash = "";
}
