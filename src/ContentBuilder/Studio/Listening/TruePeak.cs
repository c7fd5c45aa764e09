namespace Tivane.Studio.Listening;

/// <summary>
/// Calculates the highest level between the samples. When the sound is played, it can be distorted there although no single sample is too loud.
/// </summary>
public static class TruePeak
{
    private const int Taps = 12;
    private static readonly float[][] Between = [Kernel(0.25), Kernel(0.5), Kernel(0.75)];

    public static double Of(Wave wave)
    {
        var peak = 0f;
        for (var i = 0; i < wave.Length; i++) peak = Math.Max(peak, Math.Max(At(wave.Left, i, peak), At(wave.Right, i, peak)));
        return Decibels.FromGain(peak);
    }

    /// <summary>
    /// Returns the peak between this sample and the next one. To save time, values far below <paramref name="interest"/> aren't calculated exactly.
    /// </summary>
    public static float At(float[] samples, int index, float interest)
    {
        var value = Math.Abs(samples[index]);
        if (index < Taps || index + Taps >= samples.Length || Math.Max(value, Math.Abs(samples[index + 1])) < interest * 0.7f) return value;
        foreach (var kernel in Between)
        {
            var sum = 0f;
            for (var tap = 0; tap < Taps; tap++) sum += samples[index + tap - Taps / 2 + 1] * kernel[tap];
            value = Math.Max(value, Math.Abs(sum));
        }
        return value;
    }

    /// <summary>Returns the weights of the surrounding samples for the value at a position between two samples (a windowed sinc function).</summary>
    private static float[] Kernel(double shift)
    {
        var kernel = Enumerable.Range(0, Taps).Select(tap =>
        {
            var distance = tap - Taps / 2 + 1 - shift;
            return Math.Sin(Math.PI * distance) / (Math.PI * distance) * Math.Pow(Math.Cos(Math.PI * distance / (Taps + 1)), 2);
        }).ToArray();
        return [.. kernel.Select(value => (float)(value / kernel.Sum()))];
    }
}
