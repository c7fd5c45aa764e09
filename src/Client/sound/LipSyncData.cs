namespace Tivane;

/// <summary>Mouth movements of an idol for one voice line.</summary>
public sealed class LipSyncData
{
    public TimeKeyPair[] Timeline = [];
    public string Hash = "";
}
