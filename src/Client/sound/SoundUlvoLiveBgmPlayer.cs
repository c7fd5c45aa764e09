namespace Tivane;

/// <summary>Plays the song of a live show. All parts of the show, such as notes and dancers, follow its <see cref="AudioTime"/>.</summary>
public sealed class SoundUlvoLiveBgmPlayer : SoundUlvoPlayerBase
{
    /// <summary>Suffix of the cue with the silence that follows a song in a live show. "610000001_rest" belongs to the song "610000001".</summary>
    public const string RestEnding = "_rest";

    private readonly CuePlayer player = new() { IsTimed = true };
    private SilentClip? song;

    public override string Group => nameof(SoundUlvoConfig.Group.LiveBgm);

    public override float Volume
    {
        get => player.Volume;
        set => player.Volume = value;
    }

    /// <summary>Position in the song that is heard at this moment, in whole milliseconds. 0 before the song begins and after its end.</summary>
    public override long AudioTime => (long)Position;

    /// <summary>Position in the song that is heard at this moment, in milliseconds with fractions.</summary>
    public double Position => isPlayed ? playback.Position : 0;

    /// <summary>Sets the song to play. Its cue sheet has to be loaded.</summary>
    public void SetupCueSheet(string cueSheetName, string cueName)
    {
        MivraAtomSource.CueName = cueName;
        if (Game.Sound.Sheets.Find(cueSheetName) is { } sheet && sheet.Find(cueName) is { } sound)
            player.SetCue(song = new(sheet.LengthOf(cueName + RestEnding), sound));
    }

    /// <summary>Sets silence in place of a song that could not be loaded. The show then runs as usual, but without music.</summary>
    /// <param name="length">Length of the song in milliseconds.</param>
    public void SetupSilence(long length) => player.SetCue(song = new(length));

    public override void Stop()
    {
        if (isPlayed) playback.Stop();
    }

    public override void Pause()
    {
        if (isPlayed) playback.Pause();
    }

    public override void UnPause()
    {
        if (isPlayed) playback.Resume();
    }

    /// <summary>Restarts the song at a position in milliseconds.</summary>
    public void SetStartTime(long time)
    {
        player.StopAtOnce();
        player.StartTime = Math.Max(0, Math.Min(time, GetMaxTime() - 1));
        playback = player.Start();
    }

    /// <summary>Length in milliseconds of the song and the silence after it. 0 if no song has been set.</summary>
    public long GetMaxTime() => song?.Frames * 1000L / Sound.Rate ?? 0;

    protected override void PlayToInternal() => playback = player.Start();

    protected override void OnDestroy()
    {
        player.StopAtOnce();
        // Releases the decoded song (20 MB) now. Otherwise it would stay in memory for as long as any code references this player.
        player.SetCue(song = null);
        base.OnDestroy();
    }
}
