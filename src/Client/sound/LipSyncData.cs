namespace Tivane;

/// <summary>The mouth movements to a voice line.</summary>
public sealed class LipSyncData
{
    public TimeKeyPair[] Timeline = [];
    public string Hash = "";
}
