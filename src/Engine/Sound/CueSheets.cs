namespace Tivane.Engine;

/// <summary>The cue sheets in use, by the names under which they were registered.</summary>
public sealed class CueSheets
{
    private readonly List<(string Name, CueSheet Sheet)> sheets = [];

    public int Count => sheets.Count;

    public CueSheet? Find(string name) => sheets.Find(entry => entry.Name == name).Sheet;

    /// <summary>A cue, whichever sheet holds it; the sheet registered first counts.</summary>
    public AudioClip? FindCue(string cueName)
    {
        foreach (var (_, sheet) in sheets)
            if (sheet.Find(cueName) is { } clip) return clip;
        return null;
    }

    public void Add(string name, CueSheet sheet)
    {
        Remove(name);
        sheets.Add((name, sheet));
    }

    /// <summary>What plays of it plays on.</summary>
    public void Remove(string name) => sheets.RemoveAll(entry => entry.Name == name);
}
