namespace Tivane.Studio.Drums;

public static class Stroke
{
    /// <summary>Share of each stereo channel that is also heard on the other one.</summary>
    private const float Shared = 0.35f;

    /// <summary>
    /// Creates the sound of a stroke from a function that returns its value for each time in seconds. The side ranges from -1 (left) to 1 (right).
    /// The end is faded out.
    /// </summary>
    public static Wave Make(double seconds, float side, Func<double, double> value)
    {
        var wave = Wave.OfSeconds(seconds);
        for (var i = 0; i < wave.Length; i++)
        {
            var sample = (float)value((double)i / Wave.Rate);
            wave.Left[i] = sample * (1 - Math.Max(0, side));
            wave.Right[i] = sample * (1 + Math.Min(0, side));
        }
        return wave.Soften(0, seconds * 0.2);
    }

    /// <summary>
    /// Creates a wide stereo sound: the stroke is synthesised twice with different random noise, once for each channel. Unlike a delay between the
    /// channels, this loses nothing when both are played through a single loudspeaker.
    /// </summary>
    internal static Wave Wide(Random chance, Func<Random, Wave> strike)
    {
        Wave first = strike(new(chance.Next())), second = strike(new(chance.Next())), both = new(first.Length);
        for (var i = 0; i < both.Length; i++)
        {
            both.Left[i] = (first.Left[i] + Shared * second.Left[i]) / (1 + Shared);
            both.Right[i] = (second.Right[i] + Shared * first.Right[i]) / (1 + Shared);
        }
        return both;
    }
}
