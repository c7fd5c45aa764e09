namespace Tivane;

public static class LipSyncHelper
{
    /// <summary>Follows the cue's name in that of its file.</summary>
    public const string LipSyncFileSuffix = "_lipsync.json";
}
