namespace Tivane.Engine;

/// <summary>Plays cues with settings of its own. With a fader, a new cue fades in while those before it fade out.</summary>
public sealed class CuePlayer
{
    public float Volume { get; set; } = 1;

    public float Pitch { get; set; }

    public bool Loop { get; set; }

    /// <summary>Where in the cue the next starts begin, in milliseconds.</summary>
    public long StartTime { get; set; }

    /// <summary>Milliseconds, with a fader.</summary>
    public int FadeInTime { get; set; }

    public int FadeOutTime { get; set; }

    public bool IsFading => false;

    public void AttachFader() { }

    public void SetCue(CueSheet? sheet, string cueName) { }

    public Playback Start() => default;

    public void Stop() { }

    /// <summary>Without any fade.</summary>
    public void StopAtOnce() { }

    public void Pause(bool isPaused) { }
}
