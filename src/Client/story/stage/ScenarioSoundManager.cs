using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Plays the music, the sound effects and the voices of a story.</summary>
public sealed class ScenarioSoundManager : Component, IScenarioTalkManager
{
    private const int MostSpeakers = 9;
    private const int MusicFadeMilliseconds = 500;

    private readonly ScenarioSnapshots<Sounds> sounds =
        new(static last => new() { Music = last.Music, IsMusicLooping = last.IsMusicLooping, Loops = new(last.Loops) });

    /// <summary>Players of the looping sound effects, by the keys that the script gives them.</summary>
    private readonly Dictionary<string, SoundUlvoSePlayer> loopPlayers = [];

    /// <summary>Mouth movements of the loaded voices, by cue name.</summary>
    private readonly Dictionary<string, LipSyncData?> lipSyncDatas = [];

    public IEnumerable<KeyValuePair<string, ScenarioCommand>> Commands =>
    [
        new("PlayBgm", new(CommandPlayBgm, BackLog)),
        new("StopBgm", new(CommandStopBgm, BackLog)),
        new("PlaySe", new(CommandPlaySe, BackLog)),
        new("StopSe", new(CommandStopSe, BackLog)),
        new("PlayVoice", new(CommandPlayVoice, BackCommandPlayVoice, LoadPlayVoice)),
    ];

    public void Reset()
    {
        sounds.Clear();
        // Ends mouth movements that are still loading, and the steps that would remove the players of finished sound effects.
        StopSteps();
        loopPlayers.Clear();
        // Stops all sound effects. Each has a player of its own in a child of this object.
        Object.DestroyChildren();
    }

    public void End() => StopLoops([.. loopPlayers.Keys]);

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

    /// <summary>Plays a spoken line. If voices are muted, the line is not loaded and nothing happens.</summary>
    /// <param name="cueName">Cue name of the line.</param>
    /// <param name="charaKeys">Keys of the idols on the stage who speak the line. Their mouths move.</param>
    /// <param name="lipSyncEnable">Whether mouths move at all.</param>
    public void PlayVoice(string cueName, IReadOnlyList<string> charaKeys, bool lipSyncEnable)
    {
        if (!SoundUlvoService.Instance.IsLoadedCue(cueName))
        {
            if (BindoraHelper.GetCueSheetNameByCueName(BindoraService.Instance.VerdoIndex, cueName).Length > 0) return;
            if (ConfigService.Instance.Config.IsScenarioPlayerMode) throw new ArgumentException($"ボイス[{cueName}]がありません。");
            if (cueName.Length > 0) Game.Log.Warning($"There is no voice {cueName}.");
            return;
        }
        if (lipSyncEnable && lipSyncDatas.GetValueOrDefault(cueName) is { } lips)
            foreach (var key in charaKeys) ScenarioPlayer.Instance.Manager<ScenarioCharacterManager>()?.GetCharacter(key)?.PlayLipSync(lips);
        // The second argument is the character whose previous line would be stopped. 0 stands for none, so several voices can be heard at the same
        // time.
        CharacterVoiceService.Instance.Play(cueName, 0);
    }

    /// <summary>Loads the mouth movements of a spoken line. Does nothing if the line itself has not been loaded.</summary>
    public IEnumerator LoadPlayVoice(string cueName)
    {
        if (cueName.Length == 0 || LocalDataService.Instance.Data!.IsMuteVoice || !SoundUlvoService.Instance.IsLoadedCue(cueName)) yield break;
        // This wait has a time limit: a missing mouth movement must not delay the story.
        yield return Timeouts.WaitFor(StartStep(LoadLips(cueName)));
    }

    private IEnumerator LoadLips(string cueName)
    {
        yield return SoundHelper.LoadCueAndLipSync(cueName, true, false);
        if (lipSyncDatas.ContainsKey(cueName) || SoundHelper.GetLypSyncPathByCueName(cueName) is not { } path) yield break;
        yield return AssetBundleService.Instance.LoadOptionalAssetAsync<TextAsset>(path, text =>
        {
            if (text is not null) lipSyncDatas[cueName] = FieldJson.Read<LipSyncData>(text.Text);
        });
    }

    private IEnumerator LoadPlayVoice(List<string> parameters) => LoadPlayVoice(ScenarioHelper.GetString(parameters, 0, null, nameof(LoadPlayVoice)));

    private IScenarioCommanded? CommandPlayBgm(int index, List<string> parameters, bool skip)
    {
        var music = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandPlayBgm));
        // Parameter 1 is unused.
        var isLooping = ScenarioHelper.GetBool(parameters, 2, false, nameof(CommandPlayBgm));
        if (music.Length == 0) return null;
        // Music of stories is recorded at a low volume. With isForVoices, it isn't lowered even more while a voice is heard.
        BgmService.Instance.Play(music, isLooping, MusicFadeMilliseconds, isForVoices: true);
        var now = sounds.Add(index);
        (now.Music, now.IsMusicLooping) = (music, isLooping);
        return null;
    }

    private IScenarioCommanded? CommandStopBgm(int index, List<string> parameters, bool skip)
    {
        BgmService.Instance.Stop(MusicFadeMilliseconds);
        sounds.Add(index).Music = "";
        return null;
    }

    private IScenarioCommanded? CommandPlaySe(int index, List<string> parameters, bool skip)
    {
        var cue = ScenarioHelper.GetString(parameters, 1, null, nameof(CommandPlaySe));
        var key = ScenarioHelper.GetString(parameters, 0, cue, nameof(CommandPlaySe));
        var isLooping = ScenarioHelper.GetBool(parameters, 2, false, nameof(CommandPlaySe));
        if (cue.Length == 0) return null;
        if (isLooping)
        {
            StartLoop(key, cue);
            sounds.Add(index).Loops[key] = cue;
        }
        else
        {
            SoundHelper.PlaySeOneShot(this, cue);
        }
        return null;
    }

    /// <summary>Stops one looping sound effect, or all if the key is empty. Sound effects without a loop play to their end.</summary>
    private IScenarioCommanded? CommandStopSe(int index, List<string> parameters, bool skip)
    {
        var key = ScenarioHelper.GetString(parameters, 0, "", nameof(CommandStopSe));
        string[] keys = key.Length > 0 ? [key] : [.. loopPlayers.Keys];
        StopLoops(keys);
        var now = sounds.Add(index);
        foreach (var ended in keys) now.Loops.Remove(ended);
        return null;
    }

    private IScenarioCommanded? CommandPlayVoice(int index, List<string> parameters, bool skip)
    {
        var cue = ScenarioHelper.GetString(parameters, 0, null, nameof(CommandPlayVoice));
        PlayVoice(cue, [.. parameters.Skip(1).Take(MostSpeakers).Where(static key => key.Length > 0)], true);
        return null;
    }

    /// <summary>
    /// Returns false, which lets a step back end here, only for the first of the PlayVoice commands right before a page (a Talk command): so all
    /// voices of that page are played again. A step back passes over all other PlayVoice commands.
    /// </summary>
    private bool BackCommandPlayVoice(int index, List<string> parameters)
    {
        var script = ScenarioPlayer.Instance.ScenarioPlayStruct!.CommandList.ListData;
        var next = index + 1;
        while (next < script.Count && IsVoice(next)) next++;
        return index == 0 || next == script.Count || script[next].CommandName != "Talk" || IsVoice(index - 1);

        bool IsVoice(int place) => script[place].CommandName == "PlayVoice";
    }

    private void BackLog(int index)
    {
        var last = sounds.Back(index) ?? new();
        var bgm = BgmService.Instance;
        if (last.Music.Length == 0) bgm.Stop(MusicFadeMilliseconds);
        // If no music is playing, none is started, because the music may have ended by itself. So the stage also stays silent after a step back over
        // StopBgm.
        else if (bgm.IsPlaying && bgm.WantedPathName != last.Music)
            bgm.Play(last.Music, last.IsMusicLooping, MusicFadeMilliseconds, isForVoices: true);
        StopLoops([.. loopPlayers.Keys.Where(key => !last.Loops.ContainsKey(key))]);
        foreach (var (key, cue) in last.Loops)
            if (loopPlayers.GetValueOrDefault(key)?.CueName != cue) StartLoop(key, cue);
    }

    private void StartLoop(string key, string cue)
    {
        StopLoops([key]);
        var player = new SceneObject(key, Object).Add<SoundUlvoSePlayer>();
        (player.CueName, player.Loop) = (cue, true);
        player.Play();
        loopPlayers[key] = player;
    }

    private void StopLoops(string[] keys)
    {
        foreach (var key in keys)
            if (loopPlayers.Remove(key, out var player)) player.Object.Destroy();
    }

    /// <summary>State of the story's sound after a command, without the sounds that end by themselves. Stored for stepping back.</summary>
    private sealed class Sounds
    {
        /// <summary>Cue path of the music; empty for none.</summary>
        public string Music = "";
        public bool IsMusicLooping;

        /// <summary>Cue names of the looping sound effects, by their keys.</summary>
        public Dictionary<string, string> Loops = [];
    }
}
