namespace Tivane.Engine;

/// <summary>Destination of all sound: the audio device, or a replacement that discards the samples.</summary>
internal abstract class SoundOutput : IDisposable
{
    /// <summary>Number of sound frames (samples per channel) that the output takes at once.</summary>
    public abstract double Portion { get; }

    /// <summary>If set, it gets a copy of all samples that are output.</summary>
    public virtual SoundRecording? Recording { get; set; }

    public abstract void Add(SoundStream stream);

    /// <summary>Takes the next portion of samples if it is due. Does nothing for a device, which takes its samples by itself.</summary>
    /// <returns>Whether another portion may be due.</returns>
    public abstract bool Take(double now);

    /// <summary>Called when no sound is playing. The time until the next sound then doesn't count as missed output to be caught up with.</summary>
    public virtual void Rest() { }

    public abstract void Dispose();
}
