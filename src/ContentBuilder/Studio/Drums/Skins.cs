/*
 * Computes each drum sample by sample from two ingredients: a sine whose pitch may drop after the
 * blow, and filtered noise that dies away. Snare, brush and clap go through Stroke.Wide, which
 * synthesises each channel with its own noise; kick, rim and tom are made once and only placed
 * between left and right. Phases and filters live outside the function given to Stroke.Make and
 * carry over from sample to sample, so they must be created anew for each stroke.
 */
using Tivane.Studio.Signals;

namespace Tivane.Studio.Drums;

/// <summary>Synthesises drums such as kick, snare and toms, and hand claps.</summary>
internal static class Skins
{
    public static Wave Kick(Random chance)
    {
        var click = Filter.BandPass(3200, 0.8);
        double phase = 0;
        return Stroke.Make(0.5, 0, time =>
        {
            // The pitch starts at 47 + 95 + 260 = 402 Hz and falls towards 47 Hz. Because it
            // changes, the phase has to be added up; multiplying the time by the current pitch
            // would give a wrong glide.
            phase += (47 + 95 * Math.Exp(-time / 0.022) + 260 * Math.Exp(-time / 0.005)) / Wave.Rate;
            var body = Math.Sin(2 * Math.PI * phase) * Math.Exp(-time / 0.13) * Math.Min(1, time / 0.001);
            var beater = click.Next(chance.NextSingle() * 2 - 1) * Math.Exp(-time / 0.005);
            return Math.Tanh(1.9 * body + 0.55 * beater) * 0.85;
        });
    }

    /// <summary>Synthesises the snare drum. Only the rattle of its wires differs between left and right; the tone of its skin is the same.</summary>
    public static Wave Snare(Random chance)
    {
        // Drawn once, before the channels are split, so that both get the same pitch, at most 0.5%
        // off. Drawn in SnareSide, it would differ between them.
        var tuning = 1 + 0.01 * (chance.NextDouble() - 0.5);
        return Stroke.Wide(chance, chance => SnareSide(chance, tuning));
    }

    private static Wave SnareSide(Random chance, double tuning)
    {
        var wires = Filter.HighPass(1500);
        var shine = Filter.Bell(5200, 5, 0.8);
        var crack = Filter.BandPass(2400, 0.7);
        double low = 0, high = 0;
        return Stroke.Make(0.45, 0.05f, time =>
        {
            // Both tones start half as high again, the lower one at about 282 Hz instead of 188,
            // and settle within a few hundredths of a second.
            var drop = 1 + 0.5 * Math.Exp(-time / 0.008);
            low += 188 * tuning * drop / Wave.Rate;
            high += 331 * tuning * drop / Wave.Rate;
            var body = (0.75 * Math.Sin(2 * Math.PI * low) * Math.Exp(-time / 0.07) + 0.4 * Math.Sin(2 * Math.PI * high) * Math.Exp(-time / 0.045)) * Math.Min(
                1, time / 0.0007);
            var noise = chance.NextSingle() * 2 - 1;
            var rattle = shine.Next(wires.Next(noise)) * (0.55 * Math.Exp(-time / 0.075) + 0.12 * Math.Exp(-time / 0.16));
            // Tanh rounds off the loud start, where body, rattle and crack add up, and keeps the
            // result between -1 and 1.
            return Math.Tanh(1.3 * (body + rattle + crack.Next(noise) * 1.1 * Math.Exp(-time / 0.006)));
        });
    }

    /// <summary>Synthesises wire brushes on the snare drum: a soft slap, and a stroke across the skin.</summary>
    public static Wave Brush(Random chance) => Stroke.Wide(chance, static chance =>
    {
        var wires = Filter.HighPass(1600);
        var skin = Filter.LowPass(7000);
        return Stroke.Make(0.35, 0, time =>
        {
            var slap = 0.9 * Math.Min(1, time / 0.004) * Math.Exp(-time / 0.03);
            // The stroke across the skin is loudest at 0.15 s, when the slap has almost gone, and
            // ends at 0.3 s.
            return skin.Next(wires.Next(chance.NextSingle() * 2 - 1)) * (slap + 0.3 * Math.Sin(Math.PI * Math.Min(1, time / 0.3)));
        });
    });

    public static Wave Rim(Random chance)
    {
        var wood = Filter.BandPass(1750, 6);
        var edge = Filter.BandPass(520, 3);
        return Stroke.Make(0.12, -0.15f, time =>
        {
            // The noise lasts only a few milliseconds. What follows is the ringing of the two
            // filters, so their second arguments shape the tail.
            var blow = (chance.NextSingle() * 2 - 1) * MathF.Exp((float)(-time / 0.003));
            return 2.6 * wood.Next(blow) + 1.4 * edge.Next(blow);
        });
    }

    public static Wave Clap(Random chance) => Stroke.Wide(chance, ClapSide);

    private static Wave ClapSide(Random chance)
    {
        // Times in seconds at which several people clap. They never clap at exactly the same moment.
        double[] hands = [0, 0.006 + 0.002 * chance.NextDouble(), 0.013 + 0.002 * chance.NextDouble(), 0.021];
        var palm = Filter.BandPass(1250, 1.3);
        var air = Filter.HighPass(900);
        return Stroke.Make(0.4, 0.1f, time =>
        {
            // Each hand adds a burst from its own time on. With claps 7 ms apart, a burst has
            // fallen to about 14% when the next begins, so they stay distinct. The longer tail
            // starts after the last entry, which therefore has to be the latest time.
            var level = hands.Where(hand => time >= hand).Sum(hand => Math.Exp(-(time - hand) / 0.0035))
                + (time > hands[^1] ? 0.4 * Math.Exp(-(time - hands[^1]) / 0.065) : 0);
            var noise = chance.NextSingle() * 2 - 1;
            return (1.5 * palm.Next(noise) + 0.35 * air.Next(noise)) * level * 0.8;
        });
    }

    public static Wave Tom(Random chance, double pitch, float side)
    {
        // The noise follows the size of the drum: a pitch of 98 centres it at 588 Hz, one of 190
        // at 1140 Hz.
        var skin = Filter.BandPass(pitch * 6, 0.8);
        double phase = 0;
        return Stroke.Make(0.7, side, time =>
        {
            phase += pitch * (1 + 0.55 * Math.Exp(-time / 0.035)) / Wave.Rate;
            var body = Math.Sin(2 * Math.PI * phase) * Math.Exp(-time / 0.16) * Math.Min(1, time / 0.001);
            return Math.Tanh(1.4 * body + 0.8 * skin.Next(chance.NextSingle() * 2 - 1) * Math.Exp(-time / 0.02));
        });
    }
}
