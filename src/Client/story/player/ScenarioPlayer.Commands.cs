using System.Collections;

namespace Tivane;

/// <summary>What belongs to no part of the stage alone: pages, waits and jumps.</summary>
public sealed partial class ScenarioPlayer
{
    private IEnumerable<IScenarioTalkManager> TalkManagers => managers.OfType<IScenarioTalkManager>();

    private Dictionary<string, ScenarioCommand> OwnCommands => new()
    {
        ["Talk"] = new(CommandTalk, BackCommandTalk, LoadTalk),
        ["Click"] = new(CommandClick),
        ["Wait"] = new(CommandWait),
        ["Selection"] = new(CommandSelection, BackCommandSelection, IsBack: false),
        ["Label"] = new(CommandLabel, IsBack: false),
        ["End"] = new(CommandEnd, IsBack: false),
    };

    /// <summary>Silences the page: voices and mouths stop.</summary>
    public void EndTalk()
    {
        foreach (var manager in TalkManagers) manager.EndTalk();
    }

    private IScenarioCommanded CommandTalk(int index, List<string> parameters, bool skip)
    {
        var talk = ScenarioTalk.Read(parameters, nameof(CommandTalk));
        foreach (var manager in TalkManagers) manager.BeginTalk(index, talk);
        // Spoken by the command before, it is the page's voice all the same when the log repeats it.
        var voice = talk.VoiceCue.Length == 0 && IsVoice(index - 1) ? ScenarioHelper.GetString(Script[index - 1].Parameters, 0, "", nameof(CommandTalk))
            : talk.VoiceCue;
        return scenarioMessageWindow.ShowMessage(talk.Name, talk.NameKey, talk.Message, talk.PageControl, voice, talk.NameKey, EndTalk);
    }

    private bool BackCommandTalk(int index, List<string> parameters)
    {
        scenarioMessageWindow.BackLog(index);
        foreach (var manager in TalkManagers) manager.BackTalk(index);
        EndTalk();
        return IsVoice(index - 1);
    }

    private IEnumerator LoadTalk(List<string> parameters)
    {
        var talk = ScenarioTalk.Read(parameters, nameof(LoadTalk));
        foreach (var manager in TalkManagers) yield return manager.LoadTalk(talk);
    }

    private IScenarioCommanded CommandClick(int index, List<string> parameters, bool skip) =>
        new ScenarioCommanded { WaitType = ScenarioWaitType.Click, SkipType = ScenarioSkipType.Stop };

    private IScenarioCommanded CommandWait(int index, List<string> parameters, bool skip) => scenarioClickedSkipManager.Wait(
        ScenarioHelper.GetInt(parameters, 0, 0, nameof(CommandWait)) / 1000f, ScenarioHelper.GetBool(parameters, 1, true, nameof(CommandWait)));

    /// <summary>Goes on behind the command after the label.</summary>
    private IScenarioCommanded? CommandSelection(int index, List<string> parameters, bool skip)
    {
        var label = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandSelection));
        var place = Script.FindLastIndex(command =>
            command.CommandName == "Label" && ScenarioHelper.GetString(command.Parameters, 0, null, nameof(CommandSelection)) == label);
        if (place >= 0) ScenarioPlayIndex = place + 1;
        return null;
    }

    private bool BackCommandSelection(int index, List<string> parameters) => false;

    private IScenarioCommanded? CommandLabel(int index, List<string> parameters, bool skip) => null;

    private IScenarioCommanded? CommandEnd(int index, List<string> parameters, bool skip)
    {
        ScenarioPlayIndex = Script.Count;
        return null;
    }

    private bool IsVoice(int index) => index >= 0 && Script[index].CommandName == "PlayVoice";
}
