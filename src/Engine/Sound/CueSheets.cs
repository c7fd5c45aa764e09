namespace Tivane.Engine;

/// <summary>The loaded cue sheets, each by the name under which it was added.</summary>
public sealed class CueSheets
{
    private readonly List<(string Name, CueSheet Sheet)> sheets = [];

    public int Count => sheets.Count;

    public CueSheet? Find(string name) => sheets.Find(entry => entry.Name == name).Sheet;

    /// <summary>Searches all sheets for a cue. If several have it, returns that of the sheet added first.</summary>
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

    /// <summary>Removes a sheet. Its cues that are playing continue.</summary>
    public void Remove(string name) => sheets.RemoveAll(entry => entry.Name == name);
}
