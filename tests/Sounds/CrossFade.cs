namespace Tivane.Tests.Sounds;

/// <summary>How one tone has given way to another.</summary>
/// <param name="Seconds">From the first of the new to the last of the old.</param>
/// <param name="Quietest">How loud both were together at the least, against the old one alone.</param>
internal readonly record struct CrossFade(double Seconds, double Quietest)
{
    /// <summary>Both tones have whole periods in it, so that neither is heard in the other.</summary>
    private const double Window = 0.025;

    /// <param name="samples">What was output.</param>
    /// <param name="old">The old tone's frequency, a multiple of 40.</param>
    /// <param name="next">The new one's.</param>
    /// <param name="from">A moment in seconds at which the old one still sounds alone.</param>
    public static CrossFade Find(ReadOnlySpan<float> samples, double old, double next, double from)
    {
        var alone = Tone.Level(samples, old, from, Window);
        double early = 0, late = 0, quietest = 1;
        for (var at = from; late == 0 && at < samples.Length / 2.0 / Sound.Rate; at += 0.001)
        {
            var (before, after) = (Tone.Level(samples, old, at, Window), Tone.Level(samples, next, at, Window));
            quietest = Math.Min(quietest, Math.Sqrt(before * before + after * after) / alone);
            // How far the change has come, from 0 to 1: its ends are too quiet to be found, a tenth and nine tenths are not.
            var passed = Math.Atan2(after, before) * 2 / Math.PI;
            if (early == 0 && passed >= 0.1) early = at;
            if (passed >= 0.9) late = at;
        }
        return new((late - early) / 0.8, quietest);
    }
}
