using System.Collections;

namespace Tivane;

/// <summary>The commands that <see cref="ScenarioPlayer"/> carries out itself, without a manager: pages, waits and jumps.</summary>
public sealed partial class ScenarioPlayer
{
    private IEnumerable<IScenarioTalkManager> TalkManagers => managers.OfType<IScenarioTalkManager>();

    private Dictionary<string, ScenarioCommand> OwnCommands => new()
    {
        ["Talk"] = new(CommandTalk, BackCommandTalk, LoadTalk),
        ["Click"] = new(CommandClick),
        ["Wait"] = new(CommandWait),
        // These three commands never wait, and the player can only step back while the story waits. So IsBack has no effect on them.
        ["Selection"] = new(CommandSelection, BackCommandSelection, IsBack: false),
        ["Label"] = new(CommandLabel, IsBack: false),
        ["End"] = new(CommandEnd, IsBack: false),
    };

    /// <summary>Stops the voices and mouth movements of the story's current page.</summary>
    public void EndTalk()
    {
        foreach (var manager in TalkManagers) manager.EndTalk();
    }

    private IScenarioCommanded CommandTalk(int index, List<string> parameters, bool skip)
    {
        var talk = ScenarioTalk.Read(parameters, nameof(CommandTalk));
        foreach (var manager in TalkManagers) manager.BeginTalk(index, talk);
        // If the page names no voice, a PlayVoice command just before it may have started one. The log stores that voice, so that the player can
        // repeat it.
        var voice = talk.VoiceCue.Length == 0 && IsVoice(index - 1) ? ScenarioHelper.GetString(Script[index - 1].Parameters, 0, "", nameof(CommandTalk))
            : talk.VoiceCue;
        return scenarioMessageWindow.ShowMessage(talk.Name, talk.NameKey, talk.Message, talk.PageControl, voice, talk.NameKey, EndTalk);
    }

    private bool BackCommandTalk(int index, List<string> parameters)
    {
        scenarioMessageWindow.BackLog(index);
        foreach (var manager in TalkManagers) manager.BackTalk(index);
        EndTalk();
        // A PlayVoice command just before belongs to this page, so the step back has to undo it too.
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

    /// <summary>
    /// Carries out the command Selection: a jump to a label, without a question to the player. <see cref="PlayCommands"/> then increases the index
    /// once more, so the command right after the label is skipped. Scripts have a ChageWindow there, which does nothing.
    /// </summary>
    private IScenarioCommanded? CommandSelection(int index, List<string> parameters, bool skip)
    {
        var label = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandSelection));
        var place = Script.FindLastIndex(command =>
            command.CommandName == "Label" && ScenarioHelper.GetString(command.Parameters, 0, null, nameof(CommandSelection)) == label);
        if (place >= 0) ScenarioPlayIndex = place + 1;
        return null;
    }

    /// <summary>
    /// Undoes nothing and returns false: a step back may end at a jump, which is then carried out again. It may also end between the jump and its
    /// label, at a page that the player hasn't seen.
    /// </summary>
    private bool BackCommandSelection(int index, List<string> parameters) => false;

    private IScenarioCommanded? CommandLabel(int index, List<string> parameters, bool skip) => null;

    private IScenarioCommanded? CommandEnd(int index, List<string> parameters, bool skip)
    {
        ScenarioPlayIndex = Script.Count;
        return null;
    }

    private bool IsVoice(int index) => index >= 0 && Script[index].CommandName == "PlayVoice";
}
