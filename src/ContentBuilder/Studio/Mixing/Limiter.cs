using Tivane.Studio.Listening;

namespace Tivane.Studio.Mixing;

/// <summary>
/// Keeps all peaks of a sound below a ceiling, which is given in decibels. The volume falls gradually before each peak, so that the change isn't
/// noticed.
/// </summary>
public sealed record Limiter(double Ceiling)
{
    private const double Ahead = 0.002;
    private const double Release = 0.06;

    public void Apply(Wave wave)
    {
        var window = Wave.Samples(Ahead);
        var gains = Lowest(Needed(wave), window);
        var recovery = (float)(1 - Math.Exp(-1 / (Release * Wave.Rate)));
        for (var i = 1; i < gains.Length; i++) gains[i] = Math.Min(gains[i], gains[i - 1] + (1 - gains[i - 1]) * recovery);

        // Smooths the changes of volume with a moving average. It reaches the volume that a peak needs exactly at that peak.
        double sum = gains[0] * (double)window;
        for (var i = 0; i < gains.Length; i++)
        {
            sum += gains[i] - (double)gains[Math.Max(0, i - window)];
            var gain = (float)(sum / window);
            wave.Left[i] *= gain;
            wave.Right[i] *= gain;
        }
    }

    private float[] Needed(Wave wave)
    {
        var ceiling = Decibels.ToGain(Ceiling);
        var gains = new float[wave.Length];
        for (var i = 0; i < gains.Length; i++)
        {
            var peak = Math.Max(TruePeak.At(wave.Left, i, ceiling), TruePeak.At(wave.Right, i, ceiling));
            gains[i] = Math.Min(1, ceiling / Math.Max(peak, ceiling));
        }
        return gains;
    }

    /// <summary>Returns for each sample the lowest gain that this sample or one of the next samples within the window needs.</summary>
    private static float[] Lowest(float[] gains, int window)
    {
        var lowest = new float[gains.Length];
        var candidates = new Queue(gains.Length);
        for (var i = gains.Length - 1; i >= 0; i--)
        {
            while (candidates.Count > 0 && gains[candidates.Newest] >= gains[i]) candidates.RemoveNewest();
            candidates.Add(i);
            if (candidates.Oldest >= i + window) candidates.RemoveOldest();
            lowest[i] = gains[candidates.Oldest];
        }
        return lowest;
    }

    private sealed class Queue(int capacity)
    {
        private readonly int[] items = new int[capacity];
        private int first, end;

        public int Count => end - first;
        public int Newest => items[end - 1];
        public int Oldest => items[first];

        public void Add(int index) => items[end++] = index;
        public void RemoveNewest() => end--;
        public void RemoveOldest() => first++;
    }
}
