using System.Text;

namespace Tivane;

/// <summary>Lists the charts that can be worked on, by the names of their files in the folder for such.</summary>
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
