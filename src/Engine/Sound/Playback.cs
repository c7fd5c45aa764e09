namespace Tivane.Engine;

/// <summary>
/// Handle for one playing of a sound. It can be kept without cost: after the end of the sound its status is <see cref="PlaybackStatus.Removed"/>, and
/// its methods do nothing.
/// </summary>
public readonly struct Playback
{
    private readonly Voice? voice;

    internal Playback(Voice voice, uint id) => (this.voice, Id) = (voice, id);

    /// <summary>Different for every started sound. 0 if no sound was started.</summary>
    public uint Id { get; }

    public PlaybackStatus Status => voice?.StatusOf(Id) ?? PlaybackStatus.Removed;

    public bool IsOn => Status != PlaybackStatus.Removed;

    public bool IsPaused => voice?.IsPausedAs(Id) ?? false;

    /// <summary>Whether the sound is fading in or out.</summary>
    public bool IsFading => voice?.IsFadingAs(Id) ?? false;

    /// <summary>
    /// Milliseconds of sound heard since this playing was started, even if it began in the middle of the sound. 0 before the first output and after
    /// the end.
    /// </summary>
    public long Time => (long)(voice?.HeardBy(Id) ?? 0);

    /// <summary>
    /// Position in the sound that is heard at this moment, in milliseconds. 0 before the first output and after the end. It increases continuously,
    /// not in steps of the device's buffer, and never decreases (except where a loop restarts).
    /// </summary>
    public double Position => voice?.PositionOf(Id) ?? 0;

    /// <param name="fade">Milliseconds of the fade-out. At least 5 ms are always used, because a sound cut off at once makes a click.</param>
    public void Stop(int fade = 0) => voice?.Stop(Id, fade);

    public void Pause() => voice?.SetPaused(Id, true);

    public void Resume() => voice?.SetPaused(Id, false);

    public void SetVolume(float volume) => voice?.SetVolume(Id, volume);
}
