namespace Tivane;

/// <summary>The live's song, whose <see cref="AudioTime"/> is the clock of everything in the live.</summary>
public sealed class SoundUlvoLiveBgmPlayer : SoundUlvoPlayerBase
{
    private readonly CuePlayer player = new() { IsTimed = true };
    private SilentClip? silence;
    private string cueSheetName = "";
    private string songCueName = "";

    public override string Group => nameof(SoundUlvoConfig.Group.LiveBgm);

    public override float Volume
    {
        get => player.Volume;
        set => player.Volume = value;
    }

    /// <summary>The position in the song that is heard at this moment, in milliseconds; 0 before it begins and after its end.</summary>
    public override long AudioTime => (long)Position;

    /// <summary>The same with its fractions.</summary>
    public double Position => isPlayed ? playback.Position : 0;

    /// <summary>Names the song; its sheet must be loaded.</summary>
    public void SetupCueSheet(string cueSheetName, string cueName)
    {
        player.SetCue(Game.Sound.Sheets.Find(cueSheetName)?.Find(cueName));
        MivraAtomSource.CueName = cueName;
        (this.cueSheetName, songCueName) = (cueSheetName, cueName);
    }

    /// <summary>In place of a song that could not be had: time goes on all the same.</summary>
    /// <param name="length">Of the song, in milliseconds.</param>
    public void SetupSilence(long length) => player.SetCue(silence = new(length));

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

    /// <summary>The song's length in milliseconds; 0 while its sheet is not loaded.</summary>
    public long GetMaxTime() => silence is not null ? silence.Frames * 1000L / Sound.Rate : Game.Sound.Sheets.Find(cueSheetName)?.LengthOf(songCueName) ?? 0;

    protected override void PlayToInternal() => playback = player.Start();

    protected override void OnDestroy()
    {
        player.StopAtOnce();
        // Twenty megabytes, which must not wait until nobody remembers this player.
        player.SetCue(null);
        base.OnDestroy();
    }
}
