namespace QIR.CORVANTE;

/// <summary>Plays an audio clip. <see cref="SoundService"/> limits how many players of the same mixer group play at once.</summary>
[Requires(typeof(AudioSource))]
public class SoundPlayer : Component, SoundService.ISoundPlayer
{
    private AudioSource? source;

    public AudioSource AudioSource => source ??= Get<AudioSource>()!;

    public bool IsPlaying => AudioSource.IsPlaying;

    public bool Mute { get => AudioSource.Mute; set => AudioSource.Mute = value; }
    public float Volume { get => AudioSource.Volume; set => AudioSource.Volume = value; }
    public AudioClip? AudioClip { get => AudioSource.Clip; set => AudioSource.Clip = value; }
    public bool Loop { get => AudioSource.Loop; set => AudioSource.Loop = value; }
    public float MaxDistance { get => AudioSource.MaxDistance; set => AudioSource.MaxDistance = value; }
    public float MinDistance { get => AudioSource.MinDistance; set => AudioSource.MinDistance = value; }
    public float Pitch { get => AudioSource.Pitch; set => AudioSource.Pitch = value; }

    /// <summary>The playback position in the clip, in seconds.</summary>
    public float Time { get => AudioSource.Time; set => AudioSource.Time = value; }

    public AudioMixerGroup? AudioMixerGroup
    {
        get => AudioSource.Group;
        set
        {
            if (value == AudioSource.Group) return;
            var isListed = SoundService.IsValid && SoundService.Instance.GetSoundPlayers(AudioSource.Group).Remove(this);
            AudioSource.Group = value;
            if (isListed) SoundService.Instance.AddPlayer(this);
        }
    }

    /// <summary>
    /// Starts the clip. Returns false when there is no clip, or when the maximum number of players of this mixer group are playing already.
    /// </summary>
    public virtual bool Play() => AudioClip is not null && SoundService.Instance.Play(this);

    public virtual void Stop() => AudioSource.Stop();

    public virtual void Pause()
    {
        if (AudioClip is not null) AudioSource.Pause();
    }

    public virtual void UnPause()
    {
        if (AudioClip is not null) AudioSource.UnPause();
    }

    void SoundService.ISoundPlayer.PlayInternal() => AudioSource.Play();

    protected override void OnCreate()
    {
        if (SoundService.IsValid) SoundService.Instance.AddPlayer(this);
    }

    protected override void OnDestroy()
    {
        if (SoundService.IsValid) SoundService.Instance.RemovePlayer(this);
    }
}
