namespace Tivane.Engine;

/// <summary>Where the sound goes.</summary>
internal abstract class SoundOutput : IDisposable
{
    /// <summary>How many frames it takes at once.</summary>
    public abstract double Portion { get; }

    /// <summary>Gets a copy of everything that is output.</summary>
    public virtual SoundRecording? Recording { get; set; }

    public abstract void Add(SoundStream stream);

    /// <summary>Takes the next portion, when it is time for it and the output doesn't do so by itself.</summary>
    /// <returns>Whether there may be more to take.</returns>
    public abstract bool Take(double now);

    /// <summary>Nothing plays for a while, and the time until something does again isn't made up for.</summary>
    public virtual void Rest() { }

    public abstract void Dispose();
}
