using Tivane.Studio.Signals;

namespace Tivane.Studio.Effects;

internal static class Whoosh
{
    /// <summary>Air that rushes upwards.</summary>
    public static Wave Rise(double seconds) => Rush(seconds, static way => way);

    /// <summary>The same downwards.</summary>
    public static Wave Fall(double seconds) => Rush(seconds, static way => 1 - way);

    private static Wave Rush(double seconds, Func<double, double> height)
    {
        var wave = Wave.OfSeconds(seconds);
        var chance = new Random(3);
        Filter left = Filter.BandPass(500, 1.5), right = Filter.BandPass(500, 1.5);
        for (var i = 0; i < wave.Length; i++)
        {
            var way = (double)i / wave.Length;
            if (i % 32 == 0)
            {
                left.Tune(500 * Math.Pow(2, 3.4 * height(way)), 1.5);
                right.Tune(540 * Math.Pow(2, 3.4 * height(way)), 1.5);
            }
            var level = (float)Math.Pow(Math.Sin(Math.PI * way), 2);
            wave.Left[i] = left.Next(chance.NextSingle() * 2 - 1) * level;
            wave.Right[i] = right.Next(chance.NextSingle() * 2 - 1) * level;
        }
        return wave;
    }
}
