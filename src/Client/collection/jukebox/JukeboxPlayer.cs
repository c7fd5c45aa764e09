using System.Collections;
using System.Runtime.InteropServices;

namespace Tivane;

/// <summary>
/// Plays the jukebox's songs on the channel for background music. Only this component starts and stops songs, and both screens of the jukebox show
/// its state. So a song that can be heard is always the displayed one.
/// </summary>
public sealed class JukeboxPlayer : Component, IUpdate
{
    /// <summary>Fade time when the player seeks within a song, in milliseconds. Shorter than the fade between two songs.</summary>
    private const int SeekMilliSec = 150;

    /// <summary>Seconds to wait before a song is downloaded, because the player may be skipping through the songs.</summary>
    private const float SkipSeconds = 0.3f;

    private List<JukeboxMusicObject> jackets = [];

    /// <summary>Playback of the current song. The channel itself may still report the music before it.</summary>
    private Playback song;

    /// <summary>The step that starts or loads a song. A new one stops the previous one, so the player's last choice counts.</summary>
    private Step? change;

    /// <summary>Number of songs in a row whose sound was missing, counted while songs follow each other automatically.</summary>
    private int silentSongs;

    /// <summary>
    /// Path of the music that played before the jukebox's first song. Empty if there was silence; null until the first song starts.
    /// </summary>
    private string? musicBefore;

    public JukeboxView.DetailParameter State { get; } = new();

    /// <summary>Called after every change that the screens show, except for the position in the song.</summary>
    public Action? OnChange { get; set; }

    /// <summary>The cover whose song is playing, paused or about to start. Null if there is none.</summary>
    public JukeboxMusicObject? Playing { get; private set; }

    /// <summary>The cover whose song is displayed, and to which the playback buttons apply. Null if the jukebox has no songs.</summary>
    public JukeboxMusicObject? Shown =>
        State is { IsShuffle: true, ShuffleMusicObjectList: { Count: > 0 } order } ? order[State.ShuffleIndex]
        : State.Index < jackets.Count ? jackets[State.Index] : null;

    /// <summary>Whether a song has started and is not paused.</summary>
    public bool IsAudible => State is { IsPlay: true, IsStarted: true };

    /// <summary>Position in the displayed song, in seconds. 0 if a different song is playing.</summary>
    public float Position => ReferenceEquals(Playing, Shown) ? State.SeekbarValue + song.Time / 1000f : 0;

    /// <summary>Length of the displayed song, in seconds. 0 until the song is loaded.</summary>
    public float Length => Shown is { } jacket ? SoundUlvoBgmPlayer.GetMaxTime(jacket.MusicPath) / 1000f : 0;

    private static BgmService Bgm => BgmService.Instance;

    public void SetJackets(List<JukeboxMusicObject> jackets) => this.jackets = jackets;

    /// <summary>Displays a cover's song, and plays it from the beginning unless it is already playing.</summary>
    public void Choose(int index)
    {
        State.Index = index;
        // The jukebox's ring may contain several covers of this song. The chosen one replaces the one in the shuffled order.
        if (State is { IsShuffle: true, ShuffleMusicObjectList: { } order })
        {
            State.ShuffleIndex = Math.Max(0, order.IndexOf(jackets[index]));
            order[State.ShuffleIndex] = jackets[index];
        }
        if (!ReferenceEquals(Playing, Shown)) Begin();
    }

    public void PlayOrPause()
    {
        if (Shown is null) return;
        if (State.IsPlay)
        {
            State.IsPlay = false;
            if (State.IsStarted) Bgm.Player.Pause();
            else
            {
                // The song is still being started, so there is nothing to pause yet. Its start is cancelled, and it is only loaded until the player
                // continues.
                change?.Stop();
                Bgm.Stop(SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
                Prepare();
            }
        }
        else if (!ReferenceEquals(Playing, Shown)) Begin();
        else if (!State.IsStarted) Begin(State.SeekbarValue);
        else
        {
            State.IsPlay = true;
            Bgm.Player.UnPause();
        }
        NotifyChange();
    }

    /// <summary>Switches to the next or previous song. That song starts if one is playing now; otherwise it is only displayed.</summary>
    public void ChangeSong(bool isNext)
    {
        if (Shown is null) return;
        Move(isNext);
        if (State.IsPlay) Begin();
        else Prepare();
    }

    /// <summary>Plays the displayed song from the given second. Does nothing until the song is loaded, because its length is unknown.</summary>
    public void Seek(float seconds)
    {
        if (Length > 0) Begin(seconds, SeekMilliSec);
    }

    /// <summary>Turns shuffle on or off. With shuffle, the songs follow each other in random order, beginning with the displayed one.</summary>
    public void ChangeShuffle()
    {
        if (Shown is not { } shown) return;
        State.Index = shown.Index;
        State.IsShuffle = !State.IsShuffle;
        if (State.IsShuffle)
        {
            List<JukeboxMusicObject> others = [.. jackets.Distinct().Where(jacket => !jacket.Equals(shown))];
            Game.Random.Shuffle(CollectionsMarshal.AsSpan(others));
            (State.ShuffleIndex, State.ShuffleMusicObjectList) = (0, [shown, .. others]);
        }
        NotifyChange();
    }

    /// <summary>Switches to the next repeat type. Repeating a single song ends the shuffle.</summary>
    public void ChangeRepeat()
    {
        State.RepeatType = State.RepeatType < JukeBoxMusicDetailView.RepeatType.RepeatAll ? State.RepeatType + 1 : JukeBoxMusicDetailView.RepeatType.RepeatOff;
        if (State is { RepeatType: JukeBoxMusicDetailView.RepeatType.RepeatOne, IsShuffle: true }) ChangeShuffle();
        else NotifyChange();
    }

    /// <summary>Called when the jukebox closes. Restarts the music that was playing before the jukebox's first song.</summary>
    public void RestoreMusic()
    {
        change?.Stop();
        State.IsStarted = State.IsPlay = false;
        if (musicBefore is { Length: > 0 }) Bgm.Play(musicBefore, loop: true, SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
        else if (musicBefore is not null) Bgm.Stop(SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
        musicBefore = null;
    }

    public void Update()
    {
        if (!State.IsStarted || song.IsOn) return;
        (State.IsStarted, State.SeekbarValue) = (false, 0);
        switch (State.RepeatType)
        {
            case JukeBoxMusicDetailView.RepeatType.RepeatOne:
                Begin();
                break;
            case JukeBoxMusicDetailView.RepeatType.RepeatAll:
                Move(isNext: true);
                Begin(follows: true);
                break;
            default:
                State.IsPlay = false;
                SetPlaying(null);
                if (State.IsShuffle) Move(isNext: true);
                Prepare();
                break;
        }
    }

    private void Move(bool isNext)
    {
        var (place, count) = State is { IsShuffle: true, ShuffleMusicObjectList: { } order } ? (State.ShuffleIndex, order.Count) : (State.Index, jackets.Count);
        place = (place + (isNext ? 1 : count - 1)) % count;
        if (State.IsShuffle) State.ShuffleIndex = place;
        else State.Index = place;
    }

    /// <summary>Plays the displayed song.</summary>
    /// <param name="from">Position in the song, in seconds.</param>
    /// <param name="follows">Whether the song starts automatically after the previous one.</param>
    private void Begin(float from = 0, int fadeMilliSec = SoundUlvoBgmPlayer.DefaultFadeMilliSecond, bool follows = false)
    {
        var jacket = Shown!;
        musicBefore ??= Bgm.IsStarting || Bgm.IsPlaying ? Bgm.WantedPathName : "";
        (song, State.IsStarted, State.IsPlay, State.SeekbarValue) = (default, false, true, from);
        SetPlaying(jacket);
        change?.Stop();
        // Stops the previous song. Otherwise it would continue under the new song's title until the new song is loaded.
        Bgm.Player.FadeMilliSec = fadeMilliSec;
        Bgm.Player.Stop();
        change = StartStep(Start());
        NotifyChange();

        IEnumerator Start()
        {
            yield return WaitWhileSkipping(jacket);
            if (Bgm.Play(jacket.MusicPath, loop: false, fadeMilliSec, (long)MathF.Round(from * 1000)) is { } start)
            {
                yield return start;
                song = Bgm.Player.Playback;
            }
            silentSongs = follows && !song.IsOn ? silentSongs + 1 : 0;
            if (State.IsStarted = song.IsOn)
            {
                foreach (var copy in jackets)
                    if (copy.Equals(jacket)) copy.ChangeEnableNewIcon(false);
            }
            else
            {
                // The song's sound is missing. Resets the music service, which may still hold the previous music, although that has been stopped.
                Bgm.Stop(SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
                // When songs follow each other automatically, a song without sound counts as started, so that Update skips to the next one. If no
                // song has sound, playback ends.
                if (State.IsStarted = silentSongs > 0 && silentSongs < jackets.Count) yield break;
                State.IsPlay = false;
                SetPlaying(null);
            }
            NotifyChange();
        }
    }

    /// <summary>Loads the displayed song without playing it, so that its length is known and it can start immediately.</summary>
    private void Prepare()
    {
        change?.Stop();
        change = StartStep(Load());
        NotifyChange();

        IEnumerator Load()
        {
            yield return WaitWhileSkipping(Shown!);
            yield return Bgm.SetupCueSheet(Shown!.MusicPath);
            NotifyChange();
        }
    }

    /// <summary>
    /// Waits a moment if the song must be downloaded. If the player skips to another song meanwhile, this one isn't downloaded and doesn't delay the
    /// other.
    /// </summary>
    private static IEnumerator WaitWhileSkipping(JukeboxMusicObject jacket)
    {
        var pack = BindoraHelper.GetManifestByFilepath(BindoraService.Instance.VerdoIndex, SoundHelper.GetCueSheetName(jacket.MusicPath));
        if (pack is not null && !BindoraHelper.IsInstalled(pack)) yield return Wait.Seconds(SkipSeconds);
    }

    private void NotifyChange()
    {
        foreach (var jacket in jackets) jacket.IsTurning = IsAudible && ReferenceEquals(jacket, Playing);
        OnChange?.Invoke();
    }

    private void SetPlaying(JukeboxMusicObject? playing)
    {
        Playing = playing;
        foreach (var jacket in jackets) jacket.ChangePlayIcon(ReferenceEquals(jacket, playing));
    }
}
