namespace Tivane.Engine;

/// <summary>Plays cues with its own volume, pitch and fades. Changes of the volume also apply to cues that are playing already.</summary>
public sealed class CuePlayer
{
    private readonly List<Playback> playing = [];
    private AudioClip? clip;
    private bool hasFader;

    public float Volume
    {
        get;
        set
        {
            field = value;
            SetVolumes();
        }
    } = 1;

    /// <summary>Factor on the volume, from 0 to 1. Below 1 while the music is lowered behind a voice, for example.</summary>
    public float Share
    {
        get;
        set
        {
            field = value;
            SetVolumes();
        }
    } = 1;

    /// <summary>In hundredths of a semitone. Applies to cues started from now on.</summary>
    public float Pitch { get; set; }

    /// <summary>Whether cues started from now on repeat. An earlier cue that is still fading out keeps its own setting.</summary>
    public bool Loop { get; set; }

    /// <summary>Position in the cue at which playing begins, in milliseconds. Applies to cues started from now on.</summary>
    public long StartTime { get; set; }

    /// <summary>Milliseconds. Has an effect only after <see cref="AttachFader"/>.</summary>
    public int FadeInTime { get; set; }

    /// <summary>Milliseconds. Has an effect only after <see cref="AttachFader"/>.</summary>
    public int FadeOutTime { get; set; }

    /// <summary>Whether other code synchronises with <see cref="Playback.Position"/> of the cues, which is then measured every millisecond.</summary>
    public bool IsTimed { get; set; }

    /// <summary>Whether any cue of this player is fading in or out.</summary>
    public bool IsFading
    {
        get
        {
            foreach (var playback in playing)
                if (playback.IsFading) return true;
            return false;
        }
    }

    /// <summary>Switches cross-fading on: each new cue fades in while the cues before it fade out.</summary>
    public void AttachFader() => hasFader = true;

    /// <summary>Sets the cue that the next <see cref="Start"/> plays. With null, <see cref="Start"/> plays nothing.</summary>
    public void SetCue(AudioClip? cue) => clip = cue;

    public Playback Start()
    {
        Forget();
        if (hasFader) FadeOut();
        if (clip is null) return default;
        var playback = Game.Sound.Play(clip, new()
        {
            Volume = Volume * Share, Pitch = Pitch, Loop = Loop, IsTimed = IsTimed, StartFrame = (int)(StartTime * Sound.Rate / 1000),
            FadeIn = hasFader ? FadeInTime * Sound.Rate / 1000 : 0,
        });
        playing.Add(playback);
        return playback;
    }

    public void Stop()
    {
        if (hasFader) FadeOut();
        else StopAtOnce();
    }

    /// <summary>Stops all cues without the fade-out time.</summary>
    public void StopAtOnce()
    {
        foreach (var playback in playing) playback.Stop();
        Forget();
    }

    public void Pause(bool isPaused)
    {
        foreach (var playback in playing)
            if (isPaused) playback.Pause();
            else playback.Resume();
    }

    private void SetVolumes()
    {
        foreach (var playback in playing) playback.SetVolume(Volume * Share);
    }

    private void FadeOut()
    {
        foreach (var playback in playing) playback.Stop(FadeOutTime);
    }

    private void Forget()
    {
        for (var i = playing.Count - 1; i >= 0; i--)
            if (!playing[i].IsOn) playing.RemoveAt(i);
    }
}
