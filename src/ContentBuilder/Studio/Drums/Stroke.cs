namespace Tivane.Studio.Drums;

public static class Stroke
{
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
}
