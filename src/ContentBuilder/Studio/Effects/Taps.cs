using Tivane.Studio.Drums;
using Tivane.Studio.Signals;

namespace Tivane.Studio.Effects;

/// <summary>
/// Short percussive sounds. Those for the player's taps on notes reach their full volume within a millisecond, because otherwise a tap would seem to
/// come too late.
/// </summary>
internal static class Taps
{
    /// <summary>A short snap with some high tones above it.</summary>
    public static Wave Crisp(double pitch, double ring, double glitter)
    {
        var chance = new Random(5);
        var snap = Filter.BandPass(pitch * 0.45, 0.9);
        double first = 0, second = 0;
        return Stroke.Make(ring * 5, 0, time =>
        {
            first += pitch / Wave.Rate;
            second += pitch * 1.47 / Wave.Rate;
            var blow = snap.Next(chance.NextSingle() * 2 - 1) * 2.2 * Math.Exp(-time / 0.007);
            var shine = glitter * (0.28 * Math.Sin(2 * Math.PI * first) + 0.18 * Math.Sin(2 * Math.PI * second)) * Math.Exp(-time / ring);
            return blow + shine;
        });
    }

    public static Wave Dull(double pitch)
    {
        double phase = 0;
        return Stroke.Make(0.16, 0, time =>
        {
            phase += pitch * (0.75 + 0.5 * Math.Exp(-time / 0.02)) / Wave.Rate;
            return Math.Sin(2 * Math.PI * phase) * Math.Exp(-time / 0.035) * Math.Min(1, time / 0.001);
        });
    }

    /// <summary>A single heartbeat, with mostly low frequencies.</summary>
    public static Wave Beat(double pitch)
    {
        double phase = 0;
        return Stroke.Make(0.5, 0, time =>
        {
            phase += pitch * (1 + 0.9 * Math.Exp(-time / 0.03)) / Wave.Rate;
            return (Math.Sin(2 * Math.PI * phase) + 0.35 * Math.Sin(4 * Math.PI * phase)) * Math.Exp(-time / 0.09) * Math.Min(1, time / 0.006);
        });
    }

    public static Wave Drum(string body, string shine) => Kit.Single(body).Cut(0, Wave.Samples(0.3)).Add(Kit.Single(shine), 0.8f).Soften(0, 0.1);

    public static Wave Tick(double pitch, double ring)
    {
        double phase = 0;
        return Stroke.Make(ring * 8, 0, time =>
        {
            phase += pitch / Wave.Rate;
            return (Math.Sin(2 * Math.PI * phase) + 0.4 * Math.Sin(2 * Math.PI * phase * 2.76)) * Math.Exp(-time / ring) * Math.Min(1, time / 0.0004);
        });
    }

    /// <summary>The sound while the player holds a long note. It is longer than any note; the game stops it.</summary>
    public static Wave Stream(double pitch)
    {
        var wave = Wave.OfSeconds(8);
        Flow(wave.Left, pitch, 1);
        Flow(wave.Right, pitch * 1.06, 2);
        return wave.Soften(0.01, 0.5);
    }

    private static void Flow(float[] samples, double pitch, int seed)
    {
        var chance = new Random(seed);
        var filter = Filter.BandPass(pitch, 5);
        for (var i = 0; i < samples.Length; i++)
        {
            var time = (double)i / Wave.Rate;
            if (i % 64 == 0) filter.Tune(pitch * (1 + 0.22 * Math.Sin(2 * Math.PI * 3.1 * time + seed)), 5);
            samples[i] = filter.Next(chance.NextSingle() * 2 - 1) * (float)(0.7 + 0.3 * Math.Sin(2 * Math.PI * 11 * time));
        }
    }
}
