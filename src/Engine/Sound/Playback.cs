namespace Tivane.Engine;

/// <summary>
/// One playing of a sound. It costs nothing to keep: once the sound is over, the handle says so and its commands do nothing.
/// </summary>
public readonly struct Playback
{
    private readonly Voice? voice;

    internal Playback(Voice voice, uint id) => (this.voice, Id) = (voice, id);

    /// <summary>Different for every start; 0 where nothing was started.</summary>
    public uint Id { get; }

    public PlaybackStatus Status => voice?.StatusOf(Id) ?? PlaybackStatus.Removed;

    public bool IsOn => Status != PlaybackStatus.Removed;

    public bool IsPaused => voice?.IsPausedAs(Id) ?? false;

    /// <summary>It is still fading in, or dying away.</summary>
    public bool IsFading => voice?.IsFadingAs(Id) ?? false;

    /// <summary>Milliseconds heard since the start, whatever position that was at; 0 before anything is output and after the end.</summary>
    public long Time => (long)(voice?.HeardBy(Id) ?? 0);

    /// <summary>
    /// The position in the sound that is being output at this very moment, in milliseconds: 0 before anything is output and after the end.
    /// It runs on between two reads of the device and never steps back while the sound plays.
    /// </summary>
    public double Position => voice?.PositionOf(Id) ?? 0;

    /// <param name="fade">Milliseconds in which it dies away. Even 0 leaves it a few, or it would end with a click.</param>
    public void Stop(int fade = 0) => voice?.Stop(Id, fade);

    public void Pause() => voice?.SetPaused(Id, true);

    public void Resume() => voice?.SetPaused(Id, false);

    public void SetVolume(float volume) => voice?.SetVolume(Id, volume);
}
