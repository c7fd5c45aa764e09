using System.Text;

namespace Tivane;

/// <summary>
/// Drop-down that selects the chart (notes) of a song by its path, such as "610000001/notes_3". The paths come from a text file with one per line.
/// </summary>
public sealed class NotesSelectDropDown : DebugPicker
{
    [FromScene] private TextAsset? soundList;

    public string GetCvsFileName() => Shown;

    public void SetCvsFileName(string cvsName) => Shown = cvsName;

    protected override void OnStart()
    {
        Game.Log.Line($"DataDir::{Game.Storage.Folder}{LiveCommonRecorder.ResDir}");
        if (soundList is { } list) Add(Encoding.UTF8.GetString(list.Bytes).Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
    }
}
