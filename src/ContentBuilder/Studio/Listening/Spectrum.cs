namespace Tivane.Studio.Listening;

/// <summary>Measures the average level of each octave of a sound.</summary>
public static class Spectrum
{
    private const int Size = 8192;

    public static readonly double[] Octaves = [31.5, 63, 125, 250, 500, 1000, 2000, 4000, 8000, 16000];

    /// <summary>
    /// The levels that finished pop songs usually have in these octaves, in decibels. Those around 63 and 125 Hz are the strongest. Above, the levels
    /// fall by about 1.5 dB per octave, and faster at the top.
    /// </summary>
    public static readonly double[] Pop = [-9, 0, 0, -1.5, -3, -4.5, -6, -8, -11.5, -19];

    /// <summary>Returns the level of each octave in decibels, relative to the average of the two strongest ones.</summary>
    public static double[] Of(Wave wave)
    {
        var bands = new double[Octaves.Length];
        var window = new float[Size];
        for (var start = 0; start + Size <= wave.Length; start += Size * 2)
        {
            for (var i = 0; i < Size; i++) window[i] = wave.Left[start + i] + wave.Right[start + i];
            var power = Fourier.Power(window);
            for (var i = 1; i < power.Length; i++)
            {
                var octave = (int)Math.Round(Math.Log2((double)i * Wave.Rate / Size / Octaves[0]));
                if (octave >= 0 && octave < bands.Length) bands[octave] += power[i];
            }
        }
        var levels = bands.Select(band => 10 * Math.Log10(band + 1e-12)).ToArray();
        var reference = levels.OrderDescending().Take(2).Average();
        return [.. levels.Select(level => level - reference)];
    }
}
