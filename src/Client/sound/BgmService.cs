using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The one channel of background music outside of the live.</summary>
public sealed class BgmService : SingletonComponent<BgmService>
{
    /// <summary>What is left of a screen's music while somebody speaks: no more than stories' music has from the start.</summary>
    private const float ShareUnderVoices = 0.5f;

    /// <summary>Steps back at once, and comes back slowly.</summary>
    private const float StepBackSeconds = 0.15f, ReturnSeconds = 0.6f;

    private readonly Dictionary<string, Step> unloadCoroutines = [];
    private SoundUlvoBgmPlayer? cachePlayer;
    private Step? loadCoroutine, steppingBack;

    /// <summary>The music lies low enough under voices by itself.</summary>
    private bool isForVoices;

    /// <summary>The path of the music that was started last and not stopped since: preparing another one changes the player's own.</summary>
    private string soundingPath = "";

    /// <summary>The path of the start that is under way.</summary>
    private string startingPath = "";

    /// <summary>The same when its sheet is only loaded for this start.</summary>
    private string pendingPath = "";

    /// <summary>The path of the music that was loaded ahead and has not been started since.</summary>
    private string preparedPath = "";

    public SoundUlvoBgmPlayer Player => cachePlayer ??= Get<SoundUlvoBgmPlayer>() ?? Object.Add<SoundUlvoBgmPlayer>();

    /// <summary>The music that was started or prepared last; a stop leaves its name.</summary>
    public string CueName => Player.CueName;

    /// <summary>The same with its folder, as <see cref="Play(string, bool, int)"/> takes it.</summary>
    public string CuePathName => Player.CuePathName;

    /// <summary>The music that will be heard as soon as it is loaded, or else the one that was started last.</summary>
    public string WantedPathName => IsStarting ? startingPath : soundingPath.Length > 0 ? soundingPath : CuePathName;

    /// <summary>Music is on its way that is not heard yet.</summary>
    public bool IsStarting => startingPath.Length > 0;

    public bool IsPlaying => Player.IsPlaying;

    public bool IsPaused => Player.IsPaused;

    public float Volume => Player.Volume;

    /// <summary>Music that stays loaded whatever plays, because it will be wanted again. Who adds it here removes it, and then unloads it.</summary>
    public HashSet<string> Held { get; } = [];

    /// <summary>The loop flag of the last start.</summary>
    public bool IsLoop { get; private set; }

    /// <summary>Changes the music, once it is loaded; asked for the present one, it begins anew. A path that no pack holds changes nothing.</summary>
    /// <param name="cuePathName">Such as "Bgm/651000011".</param>
    /// <param name="loop">Whether it goes on for ever.</param>
    /// <param name="fadeMilliSec">How long old and new overlap.</param>
    /// <param name="startTime">Where in the music to begin, in milliseconds.</param>
    /// <param name="isForVoices">It is music of stories, made to be spoken over.</param>
    /// <returns>
    /// Ends when the music's own playback is the player's, or could not be had: until then the player tells of the music before. None for a path
    /// that no pack holds.
    /// </returns>
    public Step? Play(string cuePathName, bool loop, int fadeMilliSec, long startTime = 0, bool isForVoices = false)
    {
        var sheets = BindoraService.Instance.VerdoIndex.FileIndex;
        if (!sheets.ContainsKey(SoundHelper.GetCueSheetName(cuePathName)))
        {
            if (sheets.Count > 0) Game.Log.Missing("music", cuePathName, sheets.Keys.Select(static path => Path.ChangeExtension(path, null)));
            return null;
        }
        Player.FadeMilliSec = fadeMilliSec;
        CancelPending(cuePathName);
        StopUnloadCue(cuePathName);
        LetGoOfPrepared(cuePathName);
        startingPath = cuePathName;
        if (SoundUlvoService.Instance.GetCueSheet(SoundHelper.GetCueSheetName(cuePathName)) is null) pendingPath = cuePathName;
        return loadCoroutine = StartStep(LoadAndPlay());

        IEnumerator LoadAndPlay()
        {
            yield return Player.SetupCueSheet(cuePathName);
            startingPath = pendingPath = "";
            loadCoroutine = null;
            var previous = soundingPath;
            soundingPath = cuePathName;
            this.isForVoices = isForVoices;
            (Player.Loop, Player.MivraAtomSource.StartTime) = (IsLoop = loop, startTime);
            Player.Play();
            if (previous.Length > 0 && previous != soundingPath) UnloadCue(previous);
        }
    }

    /// <summary>Has the present music go on, and no other begin that is still being loaded.</summary>
    /// <returns>False when it is not this music, or nothing of it is left but its fading out.</returns>
    public bool Keep(string cuePathName)
    {
        // Whole paths: a song and its preview have the same cue name.
        if (soundingPath.Length == 0 || soundingPath != cuePathName || !IsPlaying) return false;
        CancelPending(soundingPath);
        return true;
    }

    /// <summary>Has the music step back until nobody speaks any more.</summary>
    public void StepBack()
    {
        if (steppingBack is null or { HasEnded: true }) steppingBack = StartStep(MakeRoom());

        IEnumerator MakeRoom()
        {
            var music = Player.MivraAtomSource.Player;
            do
            {
                yield return null;
                music.Share = !isForVoices && IsSomebodySpeaking()
                    ? Math.Max(ShareUnderVoices, music.Share - Game.Time.Delta * (1 - ShareUnderVoices) / StepBackSeconds)
                    : Math.Min(1, music.Share + Game.Time.Delta * (1 - ShareUnderVoices) / ReturnSeconds);
            }
            while (music.Share < 1 || IsSomebodySpeaking());
        }
    }

    /// <summary>Lets the music fade out, also one that is still being loaded, and removes it.</summary>
    public void Stop(int fadeMilliSec)
    {
        CancelPending("");
        Player.FadeMilliSec = fadeMilliSec;
        Player.Stop();
        LetGoOfPrepared("");
        if (soundingPath.Length > 0) UnloadCue(soundingPath);
        soundingPath = "";
    }

    /// <summary>Loads a song and makes it the player's cue, without playing it. The one that was prepared before is let go of.</summary>
    public IEnumerator SetupCueSheet(string cuePathName)
    {
        StopUnloadCue(cuePathName);
        LetGoOfPrepared(cuePathName);
        preparedPath = cuePathName;
        yield return Player.SetupCueSheet(cuePathName);
    }

    /// <summary>Removes a song's sheet once nothing fades any more.</summary>
    public void UnloadCue(string cuePathName)
    {
        if (Held.Contains(cuePathName)) return;
        if (!unloadCoroutines.TryGetValue(cuePathName, out var step) || step.HasEnded)
            unloadCoroutines[cuePathName] = StartStep(UnloadCueCoroutine(cuePathName));
    }

    /// <summary>Keeps a sheet that was to be removed.</summary>
    public void StopUnloadCue(string cuePathName)
    {
        if (unloadCoroutines.Remove(cuePathName, out var step)) step.Stop();
    }

    public IEnumerator UnloadCueCoroutine(string cuePathName)
    {
        while (Player.IsFading()) yield return null;
        yield return SoundHelper.RemoveCueSheetAndUnbindVerdo(SoundHelper.GetCueSheetName(cuePathName));
    }

    private static bool IsSomebodySpeaking()
    {
        foreach (var voice in SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice)))
            if (voice is { IsPlaying: true, IsPaused: false, Volume: > 0 }) return true;
        return false;
    }

    /// <param name="next">What is wanted now: it stays loaded, and so does what sounds or is about to.</param>
    private void LetGoOfPrepared(string next)
    {
        var path = preparedPath;
        preparedPath = "";
        if (path.Length > 0 && path != next && path != soundingPath && path != startingPath) UnloadCue(path);
    }

    /// <summary>Breaks off the start that is under way, and removes what was only loaded for it.</summary>
    /// <param name="next">The path that is wanted now.</param>
    private void CancelPending(string next)
    {
        loadCoroutine?.Stop();
        loadCoroutine = null;
        if (pendingPath.Length > 0 && pendingPath != next) UnloadCue(pendingPath);
        startingPath = pendingPath = "";
    }
}
