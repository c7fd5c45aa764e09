using Tivane.Studio.Signals;

namespace Tivane.Studio.Listening;

/// <summary>Measures how much the left and right channels of a sound differ.</summary>
public static class Width
{
    /// <summary>
    /// Returns by how many decibels the difference between both channels is stronger than their sum, above a frequency. For a sound in the middle it
    /// is far below 0. From 0 on, the sound gets thin when both channels are played through a single loudspeaker.
    /// </summary>
    public static double Above(Wave wave, double frequency)
    {
        var sides = wave.Cut(0, wave.Length);
        // The filter is applied twice, because loud low tones would still be measured after a single pass.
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
