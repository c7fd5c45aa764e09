using System.Collections;
using System.Runtime.InteropServices;

namespace Tivane;

/// <summary>
/// Plays the jukebox's songs on the one channel of background music. Both of its screens show what this one does, and nothing else starts or ends
/// a song: the jacket that is shown is the one that is played, marked, and counted as heard.
/// </summary>
public sealed class JukeboxPlayer : Component, IUpdate
{
    /// <summary>Another place in the same song comes sooner than another song.</summary>
    private const int SeekMilliSec = 150;

    /// <summary>Seconds at a song after which nobody is leafing any more.</summary>
    private const float Rest = 0.3f;

    private List<JukeboxMusicObject> jackets = [];

    /// <summary>The song's own playback; what the channel tells may be about the music before it.</summary>
    private Playback song;

    /// <summary>The start or preparation that is under way. There is never more than one: the last wish counts.</summary>
    private Step? change;

    /// <summary>How many in a row had no sound, of the songs that follow one another by themselves.</summary>
    private int silentSongs;

    /// <summary>What was heard before the first song; none until there has been one.</summary>
    private string? musicBefore;

    public JukeboxView.DetailParameter State { get; } = new();

    /// <summary>Called after everything that changes what the screens show, but for the time.</summary>
    public Action? OnChange { get; set; }

    /// <summary>The jacket whose song is played, or paused, or about to begin.</summary>
    public JukeboxMusicObject? Playing { get; private set; }

    /// <summary>The jacket whose song the buttons are about. None on an empty ring.</summary>
    public JukeboxMusicObject? Shown =>
        State is { IsShuffle: true, ShuffleMusicObjectList: { Count: > 0 } order } ? order[State.ShuffleIndex]
        : State.Index < jackets.Count ? jackets[State.Index] : null;

    /// <summary>A record turns as long as it is heard.</summary>
    public bool IsHeard => State is { IsPlay: true, IsStarted: true };

    /// <summary>Where the song that is shown stands, in seconds; 0 while another one plays.</summary>
    public float Position => ReferenceEquals(Playing, Shown) ? State.SeekbarValue + song.Time / 1000f : 0;

    /// <summary>How long the song that is shown lasts, in seconds; 0 until it is loaded.</summary>
    public float Length => Shown is { } jacket ? SoundUlvoBgmPlayer.GetMaxTime(jacket.MusicPath) / 1000f : 0;

    private static BgmService Bgm => BgmService.Instance;

    public void SetJackets(List<JukeboxMusicObject> jackets) => this.jackets = jackets;

    /// <summary>Shows a jacket, and plays it from its beginning unless it is the one that is played already.</summary>
    public void Choose(int index)
    {
        State.Index = index;
        // Of several copies, the one that was chosen stands for its song.
        if (State is { IsShuffle: true, ShuffleMusicObjectList: { } order })
        {
            State.ShuffleIndex = Math.Max(0, order.IndexOf(jackets[index]));
            order[State.ShuffleIndex] = jackets[index];
        }
        if (!ReferenceEquals(Playing, Shown)) Begin();
    }

    /// <summary>Plays, pauses or goes on.</summary>
    public void PlayOrPause()
    {
        if (Shown is null) return;
        if (State.IsPlay)
        {
            State.IsPlay = false;
            if (State.IsStarted) Bgm.Player.Pause();
            else
            {
                // Nothing is heard of it yet that could be paused: it gets ready, and waits.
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
        Tell();
    }

    /// <summary>Turns to the next song or the one before. It is played if one is being played now, else only shown.</summary>
    public void Turn(bool isNext)
    {
        if (Shown is null) return;
        Move(isNext);
        if (State.IsPlay) Begin();
        else Prepare();
    }

    /// <summary>Plays the song that is shown from a place in it, once it is known how long it is.</summary>
    public void Seek(float seconds)
    {
        if (Length > 0) Begin(seconds, SeekMilliSec);
    }

    /// <summary>An order of all songs by chance, which begins with the one that is shown, or that of the ring again.</summary>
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
        Tell();
    }

    /// <summary>The next way to go on after a song. Where one song is repeated there is no order to shuffle.</summary>
    public void ChangeRepeat()
    {
        State.RepeatType = State.RepeatType < JukeBoxMusicDetailView.RepeatType.RepeatAll ? State.RepeatType + 1 : JukeBoxMusicDetailView.RepeatType.RepeatOff;
        if (State is { RepeatType: JukeBoxMusicDetailView.RepeatType.RepeatOne, IsShuffle: true }) ChangeShuffle();
        else Tell();
    }

    /// <summary>Whoever leaves after a song hears the music from before it, from its start.</summary>
    public void GiveMusicBack()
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
                Mark(null);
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

    private void Begin(float from = 0, int fadeMilliSec = SoundUlvoBgmPlayer.DefaultFadeMilliSecond, bool follows = false)
    {
        var jacket = Shown!;
        musicBefore ??= Bgm.IsStarting || Bgm.IsPlaying ? Bgm.WantedPathName : "";
        (song, State.IsStarted, State.IsPlay, State.SeekbarValue) = (default, false, true, from);
        Mark(jacket);
        change?.Stop();
        // It would go on under the new name until that one has come.
        Bgm.Player.FadeMilliSec = fadeMilliSec;
        Bgm.Player.Stop();
        change = StartStep(Start());
        Tell();

        IEnumerator Start()
        {
            yield return WaitForRest(jacket);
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
                // Its sound can't be had, and the one before it would go on under its name.
                Bgm.Stop(SoundUlvoBgmPlayer.DefaultFadeMilliSecond);
                // It is over as soon as it has begun where others follow, unless there is nothing to be heard of any of them.
                if (State.IsStarted = silentSongs > 0 && silentSongs < jackets.Count) yield break;
                State.IsPlay = false;
                Mark(null);
            }
            Tell();
        }
    }

    /// <summary>Loads the song that is shown, so that its length is known and it begins at once.</summary>
    private void Prepare()
    {
        change?.Stop();
        change = StartStep(Load());
        Tell();

        IEnumerator Load()
        {
            yield return WaitForRest(Shown!);
            yield return Bgm.SetupCueSheet(Shown!.MusicPath);
            Tell();
        }
    }

    /// <summary>Who leafs through the songs has only the one fetched that he wants: the others would be in its way.</summary>
    private static IEnumerator WaitForRest(JukeboxMusicObject jacket)
    {
        var pack = BindoraHelper.GetManifestByFilepath(BindoraService.Instance.VerdoIndex, SoundHelper.GetCueSheetName(jacket.MusicPath));
        if (pack is not null && !BindoraHelper.IsInstalled(pack)) yield return Wait.Seconds(Rest);
    }

    private void Tell()
    {
        foreach (var jacket in jackets) jacket.IsTurning = IsHeard && ReferenceEquals(jacket, Playing);
        OnChange?.Invoke();
    }

    private void Mark(JukeboxMusicObject? playing)
    {
        Playing = playing;
        foreach (var jacket in jackets) jacket.ChangePlayIcon(ReferenceEquals(jacket, playing));
    }
}
