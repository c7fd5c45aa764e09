namespace Tivane.Tests.Sounds;

/// <summary>Measures the cross-fade from one tone to another in the recorded output.</summary>
/// <param name="Seconds">Time from the first sound of the new tone to the last sound of the old one.</param>
/// <param name="Quietest">Lowest loudness of both tones together, as a share of the old tone's loudness alone.</param>
internal readonly record struct CrossFade(double Seconds, double Quietest)
{
    /// <summary>
    /// Length of a single measurement in seconds. It contains whole periods of both tones, so that neither disturbs the measurement of the other.
    /// </summary>
    private const double Window = 0.025;

    /// <param name="samples">The recorded output, left and right alternating.</param>
    /// <param name="old">Frequency of the old tone in Hz, a multiple of 40.</param>
    /// <param name="next">Frequency of the new tone in Hz, a multiple of 40.</param>
    /// <param name="from">A moment in seconds at which only the old tone is heard.</param>
    public static CrossFade Find(ReadOnlySpan<float> samples, double old, double next, double from)
    {
        var alone = Tone.Level(samples, old, from, Window);
        double early = 0, late = 0, quietest = 1;
        for (var at = from; late == 0 && at < samples.Length / 2.0 / Sound.Rate; at += 0.001)
        {
            var (before, after) = (Tone.Level(samples, old, at, Window), Tone.Level(samples, next, at, Window));
            quietest = Math.Min(quietest, Math.Sqrt(before * before + after * after) / alone);
            // Progress of the cross-fade from 0 to 1. Its ends are too quiet to be measured, so its length is calculated from the moments of 0.1 and
            // 0.9.
            var passed = Math.Atan2(after, before) * 2 / Math.PI;
            if (early == 0 && passed >= 0.1) early = at;
            if (passed >= 0.9) late = at;
        }
        return new((late - early) / 0.8, quietest);
    }
}
