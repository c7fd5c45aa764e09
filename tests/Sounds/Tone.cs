using System.Numerics;

namespace Tivane.Tests.Sounds;

/// <summary>Plain tones, which are found again in what was output.</summary>
internal static class Tone
{
    public static SampledClip Make(double frequency, double seconds, float volume = 0.5f)
    {
        var samples = new float[(int)(seconds * Sound.Rate) * 2];
        for (var i = 0; i < samples.Length; i++) samples[i] = volume * (float)Math.Sin(2 * Math.PI * frequency * (i / 2) / Sound.Rate);
        return new(samples);
    }

    /// <summary>How strong a tone is between two moments, from 0 to 1.</summary>
    public static double Level(ReadOnlySpan<float> samples, double frequency, double from, double seconds)
    {
        var sum = Complex.Zero;
        int first = (int)(from * Sound.Rate), count = (int)(seconds * Sound.Rate);
        for (var i = first; i < first + count && i * 2 < samples.Length; i++)
            sum += samples[i * 2] * Complex.FromPolarCoordinates(1, 2 * Math.PI * frequency * i / Sound.Rate);
        return sum.Magnitude * 2 / count;
    }

    /// <summary>The loudest sample between two moments.</summary>
    public static float Peak(ReadOnlySpan<float> samples, double from, double seconds)
    {
        var peak = 0f;
        for (var i = (int)(from * Sound.Rate) * 2; i < (int)((from + seconds) * Sound.Rate) * 2 && i < samples.Length; i++)
            peak = Math.Max(peak, Math.Abs(samples[i]));
        return peak;
    }

    /// <summary>How sharply the wave turns at its sharpest. A tone turns softly, also where it begins; a click is sharper by its whole height.</summary>
    public static float Click(ReadOnlySpan<float> samples)
    {
        var click = 0f;
        for (var i = 4; i < samples.Length; i++) click = Math.Max(click, Math.Abs(samples[i] - 2 * samples[i - 2] + samples[i - 4]));
        return click;
    }
}
