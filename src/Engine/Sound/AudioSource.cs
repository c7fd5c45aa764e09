namespace Tivane.Engine;

/// <summary>Plays an <see cref="AudioClip"/>, one at a time. For sounds with a cue name there is <see cref="CueSource"/>.</summary>
public sealed class AudioSource : Component
{
    private Playback playback;
    private float time;

    [FromScene] public AudioClip? Clip { get; set; }

    [FromScene] public AudioMixerGroup? Group { get; set; }

    [FromScene]
    public float Volume
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            playback.SetVolume(HeardVolume);
        }
    } = 1;

    [FromScene]
    public bool Mute
    {
        get;
        set
        {
            field = value;
            playback.SetVolume(HeardVolume);
        }
    }

    /// <summary>Whether the sound repeats. A change of this or of <see cref="Pitch"/> takes effect with the next <see cref="Play"/>.</summary>
    [FromScene] public bool Loop { get; set; }

    /// <summary>Factor on the playing speed: 1 is as recorded, 2 an octave higher.</summary>
    [FromScene] public float Pitch { get; set; } = 1;

    /// <summary>These distances have no effect, because there is no positional sound. They exist for code that reads them.</summary>
    [FromScene] public float MinDistance { get; set; } = 1;
    [FromScene] public float MaxDistance { get; set; } = 500;

    /// <summary>
    /// Position in the sound, in seconds. If set while a sound is playing or paused, playing continues from there at once, even if the sound was
    /// paused. Otherwise the next <see cref="Play"/> begins there.
    /// </summary>
    public float Time
    {
        get => playback.IsOn ? (float)playback.Position / 1000 : time;
        set
        {
            time = Math.Max(0, value);
            if (playback.IsOn) Play();
        }
    }

    public bool IsPlaying => playback is { IsOn: true, IsPaused: false };

    private float HeardVolume => Mute ? 0 : Volume;

    public void Play()
    {
        playback.Stop();
        if (Clip is null) return;
        playback = Game.Sound.Play(Clip, new()
        {
            Volume = HeardVolume, Loop = Loop, Pitch = 1200 * MathF.Log2(Math.Max(Pitch, 0.01f)), StartFrame = (int)(time * Sound.Rate),
        });
        time = 0;
    }

    public void Stop() => playback.Stop();

    public void Pause() => playback.Pause();

    public void UnPause() => playback.Resume();

    protected override void OnDestroy() => Stop();
}
