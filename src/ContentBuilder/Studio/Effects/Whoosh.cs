/*
 * Makes the sounds of moving air and paper by filtering random noise. Rise, Fall and Page pass
 * Rush a function that moves the filter's frequency, while Rustle leaves the frequency alone and
 * varies the loudness in bursts. Both loops draw separate random numbers for left and right, so
 * the channels differ.
 */
using Tivane.Studio.Signals;

namespace Tivane.Studio.Effects;

internal static class Whoosh
{
    /// <summary>Rushing air whose pitch rises.</summary>
    public static Wave Rise(double seconds) => Rush(seconds, static way => way);

    /// <summary>Rushing air whose pitch falls.</summary>
    public static Wave Fall(double seconds) => Rush(seconds, static way => 1 - way);

    /// <summary>The turning of a page.</summary>
    public static Wave Page(double seconds) =>
        Rush(seconds, static way => way * 0.4 + 0.06 * Math.Sin(way * 90), lowest: 1700).Add(Taps.Dull(230), 0.25f, Wave.Samples(seconds * 0.7));

    /// <summary>Many sheets of paper that fly past.</summary>
    public static Wave Rustle(double seconds)
    {
        var wave = Wave.OfSeconds(seconds);
        var chance = new Random(7);
        Filter left = Filter.BandPass(3200, 1.2), right = Filter.BandPass(3800, 1.2);
        double flutter = 0;
        for (var i = 0; i < wave.Length; i++)
        {
            var way = (double)i / wave.Length;
            // Each flap of a sheet begins suddenly, at a random time.
            if (chance.NextDouble() < 42.0 / Wave.Rate) flutter = 0.4 + 0.6 * chance.NextDouble();
            // A flap fades to about a third in 1/55 s, roughly 18 ms. With 42 flaps per second on
            // average, they often remain distinct.
            flutter *= 1 - 55.0 / Wave.Rate;
            // The square root moves the loudest point to a quarter of the duration. The 0.12 keeps
            // some noise between flaps.
            var level = (float)(Math.Sin(Math.PI * Math.Sqrt(way)) * (0.12 + flutter));
            wave.Left[i] = left.Next(chance.NextSingle() * 2 - 1) * level;
            wave.Right[i] = right.Next(chance.NextSingle() * 2 - 1) * level;
        }
        return wave;
    }

    /// <summary>
    /// Height 0 means the lowest frequency and height 1 means 2^3.4, about 10.6 times as much: 500
    /// Hz becomes about 5280 Hz.
    /// </summary>
    private static Wave Rush(double seconds, Func<double, double> height, double lowest = 500)
    {
        var wave = Wave.OfSeconds(seconds);
        var chance = new Random(3);
        Filter left = Filter.BandPass(lowest, 1.5), right = Filter.BandPass(lowest, 1.5);
        for (var i = 0; i < wave.Length; i++)
        {
            var way = (double)i / wave.Length;
            // Tuning only every 32 samples saves computing powers for each sample, and the steps
            // remain small.
            if (i % 32 == 0)
            {
                left.Tune(lowest * Math.Pow(2, 3.4 * height(way)), 1.5);
                right.Tune(lowest * 1.08 * Math.Pow(2, 3.4 * height(way)), 1.5);
            }
            var level = (float)Math.Pow(Math.Sin(Math.PI * way), 2);
            wave.Left[i] = left.Next(chance.NextSingle() * 2 - 1) * level;
            wave.Right[i] = right.Next(chance.NextSingle() * 2 - 1) * level;
        }
        return wave;
    }
}
