namespace Tivane.Engine;

/// <summary>Plays one sound at a time, given as a clip and not by name.</summary>
public sealed class AudioSource : Component
{
    private Playback playback;
    private float time;

    [FromScene] public AudioClip? Clip { get; set; }

    /// <summary>The sounds that it belongs to.</summary>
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

    /// <summary>For the next start, as is the pitch.</summary>
    [FromScene] public bool Loop { get; set; }

    /// <summary>1 as recorded, 2 an octave higher.</summary>
    [FromScene] public float Pitch { get; set; } = 1;

    /// <summary>Kept for whoever reads them: nothing here is heard from a place.</summary>
    [FromScene] public float MinDistance { get; set; } = 1;
    [FromScene] public float MaxDistance { get; set; } = 500;

    /// <summary>The place in the sound, in seconds. Set while it plays, it leaps there; else the next start begins there.</summary>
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
