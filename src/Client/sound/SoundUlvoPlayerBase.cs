namespace Tivane;

/// <summary>Plays one cue at a time, at the volume of its sound group.</summary>
[Requires(typeof(CueSource))]
public abstract class SoundUlvoPlayerBase : Component, SoundUlvoService.ISoundPlayer
{
    protected Playback playback;

    /// <summary>A start has been made; it stays so after the sound has ended.</summary>
    protected bool isPlayed;

    private CueSource? source;
    private string cueName = "";

    public abstract string Group { get; }

    /// <summary>The component that the sound comes from, with all its settings.</summary>
    public CueSource MivraAtomSource => source ??= Get<CueSource>()!;

    public string CueName
    {
        get => cueName;
        set => cueName = value;
    }

    /// <summary>What was started last: unlike the player, it tells of that one sound whatever follows.</summary>
    public Playback Playback => playback;

    /// <summary>Preparing counts: a sound that has not begun yet is not over.</summary>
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

    /// <summary>In hundredths of a semitone; 0 as recorded.</summary>
    public float Pitch
    {
        get => MivraAtomSource.Pitch;
        set => MivraAtomSource.Pitch = value;
    }

    /// <summary>Seconds since the start.</summary>
    public float Time => isPlayed ? playback.Time / 1000f : 0;

    /// <summary>Milliseconds since the start.</summary>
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
