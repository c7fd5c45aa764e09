/*
 * Computes each sound sample by sample: noise, in the cymbals joined by a sum of tones, goes
 * through filters and is shaped by falling exponentials. The public methods hand a function for
 * one side to Stroke.Wide, which runs it twice with differently seeded generators, so each channel
 * has its own filters and oscillators. These keep state between samples and rely on Stroke.Make
 * asking for the samples once each, in order. Another number or order of random draws changes the
 * sound, even with the same seed.
 */
using Tivane.Studio.Signals;

namespace Tivane.Studio.Drums;

/// <summary>Synthesises cymbals and small percussion: noise, mixed with many tones that don't form a chord.</summary>
internal static class Metal
{
    private static readonly double[] PlateTones = [2.05, 3.04, 3.70, 5.23, 5.40, 8.00];

    public static Wave Hat(Random chance, double decay) => Stroke.Wide(chance, chance => HatSide(chance, decay));

    public static Wave Ride(Random chance) => Stroke.Wide(chance, RideSide);

    public static Wave Crash(Random chance) => Stroke.Wide(chance, CrashSide);

    public static Wave Shaker(Random chance) => Stroke.Wide(chance, ShakerSide);

    public static Wave Tambourine(Random chance) => Stroke.Wide(chance, TambourineSide);

    private static Wave HatSide(Random chance, double decay)
    {
        var tones = Plate(chance, 172);
        var high = Filter.HighPass(7200, 0.9);
        var body = Filter.BandPass(9800, 0.7);
        // After seven decay times the level is down to about 0.1%, so the end cuts off nothing
        // audible. A decay of 0.22 gives 1.54 s.
        return Stroke.Make(decay * 7, 0.25f, time =>
        {
            var sound = 0.35f * Sum(tones) + 0.55f * (chance.NextSingle() * 2 - 1);
            return (high.Next(sound) + 0.5 * body.Next(sound)) * Math.Exp(-time / decay) * Math.Min(1, time / 0.0006);
        });
    }

    private static Wave RideSide(Random chance)
    {
        var tones = Plate(chance, 231);
        var high = Filter.HighPass(4200);
        double bell = 0;
        return Stroke.Make(1.6, -0.3f, time =>
        {
            // Counts the cycles of a 3170 Hz tone, one sample at a time.
            bell += 3170.0 / Wave.Rate;
            var wash = high.Next(0.5f * Sum(tones) + 0.25f * (chance.NextSingle() * 2 - 1)) * (0.5 * Math.Exp(-time / 0.05) + 0.3 * Math.Exp(-time / 0.4));
            return (wash + 0.16 * Math.Sin(2 * Math.PI * bell) * Math.Exp(-time / 0.18)) * Math.Min(1, time / 0.001);
        });
    }

    private static Wave ShakerSide(Random chance)
    {
        var beads = Filter.BandPass(7400, 1.1);
        // The half sine swells until 0.0425 s and is back at zero at 0.085 s. Min holds it there;
        // without it, the sine would turn negative and the noise would return.
        return Stroke.Make(0.14, -0.4f,
            time => 1.4 * beads.Next(chance.NextSingle() * 2 - 1) * Math.Sin(Math.PI * Math.Min(1, time / 0.085)) * Math.Exp(-time / 0.06));
    }

    private static Wave TambourineSide(Random chance)
    {
        var jingles = Filter.BandPass(8600, 3);
        var second = Filter.BandPass(6300, 4);
        return Stroke.Make(0.35, 0.45f, time =>
        {
            var noise = chance.NextSingle() * 2 - 1;
            return 1.8 * (jingles.Next(noise) + second.Next(noise)) * (Math.Exp(-time / 0.018) + 0.35 * Math.Exp(-time / 0.09)) * Math.Min(1, time / 0.001);
        });
    }

    private static Wave CrashSide(Random chance)
    {
        var tones =
            Enumerable.Range(0, 26).Select(_ => new Oscillator(Waveform.Sine, 420 * Math.Pow(2, 4.2 * chance.NextDouble()), chance.NextDouble())).ToArray();
        var high = Filter.HighPass(2600);
        var dark = Filter.LowPass(15000);
        var count = 0;
        return Stroke.Make(2.8, 0, time =>
        {
            // The first call already tunes the filter, to 15500. After 0.5 s the cutoff is near
            // 8500, so the crash gets darker as it fades.
            if (count++ % 64 == 0) dark.Tune(4500 + 11000 * Math.Exp(-time / 0.5));
            var sound = high.Next(0.12f * Sum(tones) + 0.6f * (chance.NextSingle() * 2 - 1));
            return dark.Next(sound) * (0.6 * Math.Exp(-time / 0.12) + 0.5 * Math.Exp(-time / 0.62)) * Math.Min(1, time / 0.0015);
        });
    }

    private static Oscillator[] Plate(Random chance, double size) =>
        [.. PlateTones.Select(tone => new Oscillator(Waveform.Square, size * tone * (1 + 0.01 * chance.NextDouble()), chance.NextDouble()))];

    /// <summary>
    /// Moves each oscillator on by one sample, so it must be called exactly once per sample.
    /// </summary>
    private static float Sum(Oscillator[] tones)
    {
        var sum = 0f;
        for (var i = 0; i < tones.Length; i++) sum += tones[i].Next();
        return sum * 0.5f;
    }
}
