namespace Tivane;

public static class LipSyncHelper
{
    /// <summary>The file of a line's mouth movements is named after its cue, followed by this text.</summary>
    public const string LipSyncFileSuffix = "_lipsync.json";
}
