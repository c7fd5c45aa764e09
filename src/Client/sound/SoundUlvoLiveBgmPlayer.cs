namespace Tivane;

/// <summary>The live's song, whose <see cref="AudioTime"/> is the clock of everything in the live.</summary>
public sealed class SoundUlvoLiveBgmPlayer : SoundUlvoPlayerBase
{
    /// <summary>A song's name with this is the cue of the silence after it, which belongs to the show alone.</summary>
    public const string RestEnding = "_rest";

    private readonly CuePlayer player = new() { IsTimed = true };
    private SilentClip? song;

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
        MivraAtomSource.CueName = cueName;
        if (Game.Sound.Sheets.Find(cueSheetName) is { } sheet && sheet.Find(cueName) is { } sound)
            player.SetCue(song = new(sheet.LengthOf(cueName + RestEnding), sound));
    }

    /// <summary>In place of a song that could not be had: time goes on all the same.</summary>
    /// <param name="length">Of the song, in milliseconds.</param>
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

    /// <summary>The song's length in milliseconds, with the silence after it; 0 before it is known.</summary>
    public long GetMaxTime() => song?.Frames * 1000L / Sound.Rate ?? 0;

    protected override void PlayToInternal() => playback = player.Start();

    protected override void OnDestroy()
    {
        player.StopAtOnce();
        // Twenty megabytes, which must not wait until nobody remembers this player.
        player.SetCue(song = null);
        base.OnDestroy();
    }
}
