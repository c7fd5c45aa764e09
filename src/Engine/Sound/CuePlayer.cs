namespace Tivane.Engine;

/// <summary>Plays cues with settings of its own, which also act on what it plays already.</summary>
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

    /// <summary>What is left of the volume while something else is to be heard: 1 is all of it.</summary>
    public float Share
    {
        get;
        set
        {
            field = value;
            SetVolumes();
        }
    } = 1;

    /// <summary>In hundredths of a semitone, for the next starts.</summary>
    public float Pitch { get; set; }

    /// <summary>For the next starts: what fades out already is not cut short by it.</summary>
    public bool Loop { get; set; }

    /// <summary>Where in the cue the next starts begin, in milliseconds.</summary>
    public long StartTime { get; set; }

    /// <summary>Milliseconds, with a fader.</summary>
    public int FadeInTime { get; set; }

    /// <summary>Milliseconds, with a fader.</summary>
    public int FadeOutTime { get; set; }

    /// <summary>Something else keeps time by the <see cref="Playback.Position"/> of what it plays.</summary>
    public bool IsTimed { get; set; }

    /// <summary>A cue of it is still fading in or out.</summary>
    public bool IsFading
    {
        get
        {
            foreach (var playback in playing)
                if (playback.IsFading) return true;
            return false;
        }
    }

    /// <summary>From now on a new cue fades in while those before it fade out.</summary>
    public void AttachFader() => hasFader = true;

    /// <summary>Chooses what is played next; none plays nothing.</summary>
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

    /// <summary>Without any fade.</summary>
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
