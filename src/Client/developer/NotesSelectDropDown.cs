using System.Text;

namespace Tivane;

/// <summary>Drop-down with the charts that developers are working on. Its options are the names of files in the folder for such charts.</summary>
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
