using Tivane.Engine;

namespace Tivane.ContentBuilder;

public static class CueNames
{
    /// <summary>The sounds in a cue sheet, by which the game finds the sheet.</summary>
    public static string[] In(string path, byte[] sheet) => [.. CueSheet.Read(path, sheet).CueNames];
}
