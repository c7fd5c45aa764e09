namespace Tivane.Studio.Drums;

public static class Stroke
{
    /// <summary>How much of each side is heard on the other one too.</summary>
    private const float Shared = 0.35f;

    /// <summary>Makes a stroke from its value at each moment, placed from -1 (left) to 1 (right), and faded out at its end.</summary>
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
    /// Two microphones above the kit hear different noise of the same stroke at the same moment. So it is wide, and loses nothing where both sides come
    /// out of one loudspeaker, as it would with a delay.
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
