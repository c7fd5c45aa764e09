using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Plays background music, one piece at a time. The song of a live show has a player of its own, <see cref="SoundUlvoLiveBgmPlayer"/>.
/// </summary>
public sealed class BgmService : SingletonComponent<BgmService>
{
    /// <summary>
    /// Factor on the music's volume while a voice is heard. It doesn't apply to the music of stories, which is recorded at a lower volume.
    /// </summary>
    private const float ShareUnderVoices = 0.5f;

    /// <summary>Seconds in which the volume is lowered when a voice begins, and raised again when all voices have ended.</summary>
    private const float LowerSeconds = 0.15f, RaiseSeconds = 0.6f;

    private readonly Dictionary<string, Step> unloadCoroutines = [];
    private SoundUlvoBgmPlayer? cachePlayer;
    private Step? loadCoroutine, lowering;

    /// <summary>Whether the current music was made to be played under voices, so that its volume isn't lowered for them.</summary>
    private bool isForVoices;

    /// <summary>
    /// Path of the music that was started last; empty after a stop. The player's own path can differ, because preparing another piece changes it.
    /// </summary>
    private string soundingPath = "";

    /// <summary>Path of the music that is being loaded and will then be played. Empty if there is none.</summary>
    private string startingPath = "";

    /// <summary>
    /// Same as <see cref="startingPath"/>, but only if the cue sheet wasn't loaded before. If the start is cancelled, the sheet is unloaded again.
    /// </summary>
    private string pendingPath = "";

    /// <summary>Path of the music that <see cref="SetupCueSheet"/> has loaded and that has not been played yet.</summary>
    private string preparedPath = "";

    public SoundUlvoBgmPlayer Player => cachePlayer ??= Get<SoundUlvoBgmPlayer>() ?? Object.Add<SoundUlvoBgmPlayer>();

    /// <summary>Cue name of the music that was started or prepared last. It is kept after a stop.</summary>
    public string CueName => Player.CueName;

    /// <summary>Cue name with folder, such as "Bgm/651000011", of the music that was started or prepared last.</summary>
    public string CuePathName => Player.CuePathName;

    /// <summary>Path of the music that is being loaded to be played next, or else of the music that was started last.</summary>
    public string WantedPathName => IsStarting ? startingPath : soundingPath.Length > 0 ? soundingPath : CuePathName;

    /// <summary>Whether music is being loaded and will then be played.</summary>
    public bool IsStarting => startingPath.Length > 0;

    public bool IsPlaying => Player.IsPlaying;

    public bool IsPaused => Player.IsPaused;

    public float Volume => Player.Volume;

    /// <summary>
    /// Paths of music that stays loaded after it has been replaced, because it will be played again. The code that adds a path has to remove it later
    /// and then call <see cref="UnloadCue"/>.
    /// </summary>
    public HashSet<string> Held { get; } = [];

    /// <summary>Whether the music that was started last repeats.</summary>
    public bool IsLoop { get; private set; }

    /// <summary>
    /// Loads music and then fades over to it. If it is already playing, it restarts. If no pack contains the path, the present music continues.
    /// </summary>
    /// <param name="cuePathName">Folder and cue name, such as "Bgm/651000011".</param>
    /// <param name="loop">Whether the music repeats until it is stopped.</param>
    /// <param name="fadeMilliSec">Duration of the cross-fade in milliseconds.</param>
    /// <param name="startTime">Position in the music at which to begin, in milliseconds.</param>
    /// <param name="isForVoices">Whether the music was made to be played under voices, as that of stories. Its volume isn't lowered for them.</param>
    /// <returns>
    /// A step that ends when the new music has started or could not be loaded. Until then, <see cref="Player"/> still reports the state of the
    /// previous music. Null if no pack contains the path.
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
        UnloadPrepared(cuePathName);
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

    /// <summary>
    /// Lets the present music continue if it is the given one, and cancels the start of any other music that is still being loaded.
    /// </summary>
    /// <returns>False if other music is playing, or if this music has been stopped and is only fading out.</returns>
    public bool Keep(string cuePathName)
    {
        // Compares paths, not cue names, because a song and its preview have the same cue name.
        if (soundingPath.Length == 0 || soundingPath != cuePathName || !IsPlaying) return false;
        CancelPending(soundingPath);
        return true;
    }

    /// <summary>Lowers the music's volume while any voice is heard. Called when a voice starts.</summary>
    public void LowerUnderVoices()
    {
        if (lowering is null or { HasEnded: true }) lowering = StartStep(FollowVoices());

        IEnumerator FollowVoices()
        {
            var music = Player.MivraAtomSource.Player;
            do
            {
                yield return null;
                music.Share = !isForVoices && IsVoicePlaying()
                    ? Math.Max(ShareUnderVoices, music.Share - Game.Time.Delta * (1 - ShareUnderVoices) / LowerSeconds)
                    : Math.Min(1, music.Share + Game.Time.Delta * (1 - ShareUnderVoices) / RaiseSeconds);
            }
            while (music.Share < 1 || IsVoicePlaying());
        }
    }

    /// <summary>Fades the music out and unloads it. Also cancels music that is still being loaded.</summary>
    public void Stop(int fadeMilliSec)
    {
        CancelPending("");
        Player.FadeMilliSec = fadeMilliSec;
        Player.Stop();
        UnloadPrepared("");
        if (soundingPath.Length > 0) UnloadCue(soundingPath);
        soundingPath = "";
    }

    /// <summary>Loads music and sets it as the player's cue without playing it. Unloads the music that was prepared before.</summary>
    public IEnumerator SetupCueSheet(string cuePathName)
    {
        StopUnloadCue(cuePathName);
        UnloadPrepared(cuePathName);
        preparedPath = cuePathName;
        yield return Player.SetupCueSheet(cuePathName);
    }

    /// <summary>Unloads the music's cue sheet after the current fades have ended.</summary>
    public void UnloadCue(string cuePathName)
    {
        if (Held.Contains(cuePathName)) return;
        if (!unloadCoroutines.TryGetValue(cuePathName, out var step) || step.HasEnded)
            unloadCoroutines[cuePathName] = StartStep(UnloadCueCoroutine(cuePathName));
    }

    /// <summary>Cancels an unloading that is still waiting for the end of fades.</summary>
    public void StopUnloadCue(string cuePathName)
    {
        if (unloadCoroutines.Remove(cuePathName, out var step)) step.Stop();
    }

    public IEnumerator UnloadCueCoroutine(string cuePathName)
    {
        while (Player.IsFading()) yield return null;
        yield return SoundHelper.RemoveCueSheetAndUnbindVerdo(SoundHelper.GetCueSheetName(cuePathName));
    }

    private static bool IsVoicePlaying()
    {
        foreach (var voice in SoundUlvoService.Instance.GetSoundPlayers(nameof(SoundUlvoConfig.Group.Voice)))
            if (voice is { IsPlaying: true, IsPaused: false, Volume: > 0 }) return true;
        return false;
    }

    /// <param name="next">Path of the music that is needed now. It stays loaded, as does music that is playing or about to start.</param>
    private void UnloadPrepared(string next)
    {
        var path = preparedPath;
        preparedPath = "";
        if (path.Length > 0 && path != next && path != soundingPath && path != startingPath) UnloadCue(path);
    }

    /// <summary>Cancels the start of music that is still being loaded, and unloads its cue sheet if it was loaded only for that start.</summary>
    /// <param name="next">Path of the music that is needed now and must stay loaded.</param>
    private void CancelPending(string next)
    {
        loadCoroutine?.Stop();
        loadCoroutine = null;
        if (pendingPath.Length > 0 && pendingPath != next) UnloadCue(pendingPath);
        startingPath = pendingPath = "";
    }
}
