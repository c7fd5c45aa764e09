using SDL;
using static SDL.SDL3;

namespace Tivane.Engine;

/// <summary>
/// A way into the output. SDL takes the samples out of it, at another speed where that is wanted, mixes them and hands them on: none of our
/// code runs where the device waits for it, because a garbage collection would be heard there.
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

    /// <summary>How many frames the output takes at once.</summary>
    public double Portion => output.Portion;

    public void Restart(float ratio)
    {
        SDL_ClearAudioStream(Handle);
        SDL_SetAudioStreamFrequencyRatio(Handle, ratio);
    }

    /// <summary>How many frames the output has taken, of all that were written.</summary>
    public long Heard(long written) => written - SDL_GetAudioStreamQueued(Handle) / FrameSize;

    public void Write(ReadOnlySpan<float> samples)
    {
        fixed (float* first = samples) SDL_PutAudioStreamData(Handle, (nint)first, samples.Length * sizeof(float));
    }

    /// <summary>Puts other samples in the place of all that are still waiting. False when some of those were taken meanwhile.</summary>
    /// <param name="waiting">The frames that should be waiting.</param>
    /// <param name="samples">What takes their place.</param>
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

    /// <summary>Nothing more comes, so nothing need be kept back for a smooth continuation.</summary>
    public void Complete() => SDL_FlushAudioStream(Handle);

    public void Dispose() => SDL_DestroyAudioStream(Handle);
}
