using SDL;
using static SDL.SDL3;

namespace Tivane.Engine;

/// <summary>
/// Buffer of samples for one voice. SDL takes the samples from it, changes their pitch and mixes all streams on its own audio thread. Except while
/// recording, no C# code runs on that thread, because a garbage collection would interrupt the sound.
/// </summary>
internal sealed unsafe class SoundStream : IDisposable
{
    private const int FrameSize = 2 * sizeof(float);

    private readonly SoundOutput output;

    public SoundStream(SoundOutput output)
    {
        this.output = output;
        var format = Format;
        Handle = SDL_CreateAudioStream(&format, &format);
        if (Handle is null) throw new InvalidOperationException($"No audio stream: {SDL_GetError()}");
        output.Add(this);
    }

    public static SDL_AudioSpec Format =>
        new() { format = BitConverter.IsLittleEndian ? SDL_AudioFormat.SDL_AUDIO_F32LE : SDL_AudioFormat.SDL_AUDIO_F32BE, channels = 2, freq = Sound.Rate };

    public SDL_AudioStream* Handle { get; }

    /// <summary>Number of sound frames (samples per channel) that the output takes at once.</summary>
    public double Portion => output.Portion;

    public void Restart(float ratio)
    {
        SDL_ClearAudioStream(Handle);
        SDL_SetAudioStreamFrequencyRatio(Handle, ratio);
    }

    /// <summary>Returns how many of the frames written to this stream the output has taken.</summary>
    public long Taken(long written) => written - SDL_GetAudioStreamQueued(Handle) / FrameSize;

    public void Write(ReadOnlySpan<float> samples)
    {
        fixed (float* first = samples) SDL_PutAudioStreamData(Handle, (nint)first, samples.Length * sizeof(float));
    }

    /// <summary>
    /// Replaces all samples that the output has not taken yet. Returns false, and changes nothing, if the output has taken some of them in the
    /// meantime.
    /// </summary>
    /// <param name="waiting">Number of frames expected to be in the buffer.</param>
    /// <param name="samples">The new samples.</param>
    public bool Replace(long waiting, ReadOnlySpan<float> samples)
    {
        SDL_LockAudioStream(Handle);
        var isCurrent = SDL_GetAudioStreamQueued(Handle) / FrameSize == waiting;
        if (isCurrent)
        {
            SDL_ClearAudioStream(Handle);
            Write(samples);
        }
        SDL_UnlockAudioStream(Handle);
        return isCurrent;
    }

    /// <summary>
    /// Called after the last samples of a sound. SDL then outputs the few samples that it keeps back to join them smoothly to the next ones.
    /// </summary>
    public void Complete() => SDL_FlushAudioStream(Handle);

    public void Dispose() => SDL_DestroyAudioStream(Handle);
}
