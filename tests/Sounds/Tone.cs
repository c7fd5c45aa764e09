using System.Numerics;

namespace Tivane.Tests.Sounds;

/// <summary>Creates plain tones, and measures them in the recorded output.</summary>
internal static class Tone
{
    public static SampledClip Make(double frequency, double seconds, float volume = 0.5f)
    {
        var samples = new float[(int)(seconds * Sound.Rate) * 2];
        for (var i = 0; i < samples.Length; i++) samples[i] = volume * (float)Math.Sin(2 * Math.PI * frequency * (i / 2) / Sound.Rate);
        return new(samples);
    }

    /// <summary>Returns the amplitude of a tone in a part of the recorded output, from 0 to 1. Times are in seconds.</summary>
    public static double Level(ReadOnlySpan<float> samples, double frequency, double from, double seconds)
    {
        var sum = Complex.Zero;
        int first = (int)(from * Sound.Rate), count = (int)(seconds * Sound.Rate);
        for (var i = first; i < first + count && i * 2 < samples.Length; i++)
            sum += samples[i * 2] * Complex.FromPolarCoordinates(1, 2 * Math.PI * frequency * i / Sound.Rate);
        return sum.Magnitude * 2 / count;
    }

    /// <summary>Returns the highest amplitude in a part of the recorded output, from 0 to 1. Times are in seconds.</summary>
    public static float Peak(ReadOnlySpan<float> samples, double from, double seconds)
    {
        var peak = 0f;
        for (var i = (int)(from * Sound.Rate) * 2; i < (int)((from + seconds) * Sound.Rate) * 2 && i < samples.Length; i++)
            peak = Math.Max(peak, Math.Abs(samples[i]));
        return peak;
    }

    /// <summary>
    /// Returns the largest change of the wave's slope between two samples. A click changes the slope by its full height, a tone only a little, even
    /// at its start.
    /// </summary>
    public static float Click(ReadOnlySpan<float> samples)
    {
        var click = 0f;
        for (var i = 4; i < samples.Length; i++) click = Math.Max(click, Math.Abs(samples[i] - 2 * samples[i - 2] + samples[i - 4]));
        return click;
    }
}
