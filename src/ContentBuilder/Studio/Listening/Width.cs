using Tivane.Studio.Signals;

namespace Tivane.Studio.Listening;

/// <summary>How far apart the two sides of a sound are.</summary>
public static class Width
{
    /// <summary>
    /// Decibels by which what the two sides have apart stands over what they share, above a frequency. A sound in one spot in the middle has far less
    /// than 0; at 0 and above, it grows thin where both sides come out of one loudspeaker.
    /// </summary>
    public static double Above(Wave wave, double frequency)
    {
        var sides = wave.Cut(0, wave.Length);
        // Twice, so that the loud tones below don't show through.
        Filter.HighPass(frequency).Apply(sides);
        Filter.HighPass(frequency).Apply(sides);
        double shared = 0, apart = 0;
        for (var i = 0; i < sides.Length; i++)
        {
            double left = sides.Left[i], right = sides.Right[i];
            shared += (left + right) * (left + right);
            apart += (left - right) * (left - right);
        }
        return 10 * Math.Log10((apart + 1e-12) / (shared + 1e-12));
    }
}
