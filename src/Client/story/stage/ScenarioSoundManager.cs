using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Gives the stage its voices.</summary>
public sealed class ScenarioSoundManager : Component, IScenarioTalkManager
{
    private const int MostSpeakers = 9;

    public IEnumerable<KeyValuePair<string, ScenarioCommand>> Commands => [new("PlayVoice", new(CommandPlayVoice, BackCommandPlayVoice, LoadPlayVoice))];

    public void Reset() => EndTalk();

    public IEnumerator LoadTalk(ScenarioTalk talk) => LoadPlayVoice(talk.VoiceCue);

    public void BeginTalk(int index, ScenarioTalk talk)
    {
        if (talk.VoiceCue.Length > 0) PlayVoice(talk.VoiceCue, [talk.Key], talk.LipSync);
    }

    public void EndTalk()
    {
        if (!SoundUlvoService.IsValid) return;
        foreach (var player in SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice))) player.Stop();
    }

    /// <summary>Speaks a line, unless voices are muted: then it was never loaded.</summary>
    /// <param name="cueName">The line.</param>
    /// <param name="charaKeys">Who speaks it, by their keys on the stage.</param>
    /// <param name="lipSyncEnable">Whether their mouths move.</param>
    public void PlayVoice(string cueName, IReadOnlyList<string> charaKeys, bool lipSyncEnable)
    {
        if (SoundUlvoService.Instance.IsLoadedCue(cueName)) CharacterVoiceService.Instance.Play(cueName, 0);
    }

    public IEnumerator LoadPlayVoice(string cueName)
    {
        if (cueName.Length > 0 && !LocalDataService.Instance.Data!.IsMuteVoice) yield return SoundHelper.LoadCueAndLipSync(cueName, true, false);
    }

    private IEnumerator LoadPlayVoice(List<string> parameters) => LoadPlayVoice(ScenarioHelper.GetString(parameters, 0, null, nameof(LoadPlayVoice)));

    private IScenarioCommanded? CommandPlayVoice(int index, List<string> parameters, bool skip)
    {
        var cue = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandPlayVoice));
        PlayVoice(cue, [.. parameters.Skip(1).Take(MostSpeakers).Where(static key => key.Length > 0)], true);
        return null;
    }

    /// <summary>Several voices may lead to one page, and the first of them is where it begins.</summary>
    private bool BackCommandPlayVoice(int index, List<string> parameters)
    {
        var script = ScenarioPlayer.Instance.ScenarioPlayStruct!.CommandList.ListData;
        var next = index + 1;
        while (next < script.Count && IsVoice(next)) next++;
        return index == 0 || next == script.Count || script[next].CommandName != "Talk" || IsVoice(index - 1);

        bool IsVoice(int place) => script[place].CommandName == "PlayVoice";
    }
}
