using Tivane.Engine;

namespace Tivane.ContentBuilder;

public static class CueNames
{
    /// <summary>
    /// Returns the names of all sounds in a cue sheet. The index of packs lists them, so that the game can find the sheet that contains a sound.
    /// </summary>
    public static string[] In(string path, byte[] sheet) => [.. CueSheet.Read(path, sheet).CueNames];
}
