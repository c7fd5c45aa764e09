namespace Tivane.Engine;

/// <summary>The cue sheets in use, by the names under which they were registered.</summary>
public sealed class CueSheets
{
    public CueSheet? Find(string name) => null;
}
