namespace Tivane;

/// <summary>Plays one cue at a time, at the volume that the player of the game has set for its group of sounds.</summary>
[Requires(typeof(CueSource))]
public abstract class SoundUlvoPlayerBase : Component, SoundUlvoService.ISoundPlayer
{
    protected Playback playback;

    /// <summary>Whether a sound has ever been started. Stays true after its end.</summary>
    protected bool isPlayed;

    private CueSource? source;
    private string cueName = "";

    public abstract string Group { get; }

    /// <summary>The component that plays the cues for this player.</summary>
    public CueSource MivraAtomSource => source ??= Get<CueSource>()!;

    public string CueName
    {
        get => cueName;
        set => cueName = value;
    }

    /// <summary>
    /// Handle of the sound that was started last. Code that keeps a copy can follow this one sound even after the player has started another.
    /// </summary>
    public Playback Playback => playback;

    /// <summary>Whether the sound has been started and has not ended. True even before the device outputs its first sample.</summary>
    public bool IsPlaying => isPlayed && playback.IsOn;

    public bool IsPaused => isPlayed && playback.IsPaused;

    /// <summary>From 0 to 1.</summary>
    public virtual float Volume
    {
        get => MivraAtomSource.Volume;
        set => MivraAtomSource.Volume = value;
    }

    public virtual bool Loop
    {
        get => MivraAtomSource.Loop;
        set => MivraAtomSource.Loop = value;
    }

    /// <summary>In hundredths of a semitone. 0: as recorded.</summary>
    public float Pitch
    {
        get => MivraAtomSource.Pitch;
        set => MivraAtomSource.Pitch = value;
    }

    /// <summary>Seconds heard since the sound was started.</summary>
    public float Time => isPlayed ? playback.Time / 1000f : 0;

    /// <summary>Milliseconds heard since the sound was started.</summary>
    public virtual long AudioTime => isPlayed ? playback.Time : 0;

    public virtual bool Play() => SoundUlvoService.Instance.Play(this);

    public virtual void Stop()
    {
        if (isPlayed) MivraAtomSource.Stop();
    }

    public virtual void Pause()
    {
        if (isPlayed) MivraAtomSource.Pause(true);
    }

    public virtual void UnPause()
    {
        if (isPlayed) MivraAtomSource.Pause(false);
    }

    void SoundUlvoService.ISoundPlayer.PlayInternal()
    {
        if (string.IsNullOrEmpty(cueName)) return;
        PlayToInternal();
        isPlayed = true;
    }

    protected virtual void PlayToInternal() => playback = MivraAtomSource.Play(cueName);

    protected override void OnCreate()
    {
        if (!SoundUlvoService.IsValid) return;
        SoundUlvoService.Instance.AddPlayer(this);
        Volume = SoundVolume.Of(Group);
    }

    protected override void OnDestroy()
    {
        if (SoundUlvoService.IsValid) SoundUlvoService.Instance.RemovePlayer(this);
    }
}
