using Tivane.Studio.Signals;

namespace Tivane.Studio.Mixing;

/// <summary>Reverberation, as in a hall: eight delays feed their sound into each other, and lose high frequencies each time.</summary>
public sealed record Reverb(double Seconds)
{
    private const double Predelay = 0.018;

    // Lengths of the delays in samples. They have no common divisors; otherwise some frequencies would be louder than others.
    private static readonly int[] Lengths = [1433, 1601, 1867, 2053, 2251, 2399, 2617, 2797];

    /// <summary>Returns only the reverberation, without the original sound.</summary>
    public Wave Apply(Wave dry)
    {
        var wet = new Wave(dry.Length);
        var lines = Lengths.Select(length => new float[length]).ToArray();
        var losses = Lengths.Select(length => (float)Math.Pow(10, -3.0 * length / (Seconds * Wave.Rate))).ToArray();
        var positions = new int[8];
        var damped = new float[8];
        var taps = new float[8];
        Diffuser first = new(347), second = new(557), third = new(263), fourth = new(613);
        var delay = Wave.Samples(Predelay);
        for (var i = delay; i < dry.Length; i++)
        {
            var left = second.Next(first.Next(dry.Left[i - delay]));
            var right = fourth.Next(third.Next(dry.Right[i - delay]));
            var sum = 0f;
            for (var n = 0; n < 8; n++)
            {
                damped[n] += (lines[n][positions[n]] - damped[n]) * 0.62f;
                sum += taps[n] = damped[n] * losses[n];
            }
            for (var n = 0; n < 8; n++)
            {
                lines[n][positions[n]] = taps[n] - sum * 0.25f + (n % 2 == 0 ? left : right);
                if (++positions[n] == lines[n].Length) positions[n] = 0;
            }
            wet.Left[i] = (taps[0] - taps[2] + taps[4] - taps[6]) * 0.5f;
            wet.Right[i] = (taps[1] - taps[3] + taps[5] - taps[7]) * 0.5f;
        }
        // Removes low frequencies, because they would make the bass unclear.
        Filter.HighPass(260).Apply(wet);
        return wet;
    }

    /// <summary>Spreads a sound in time without changing the strength of its frequencies.</summary>
    private sealed class Diffuser(int length)
    {
        private readonly float[] line = new float[length];
        private int position;

        public float Next(float input)
        {
            var delayed = line[position];
            var value = input - 0.6f * delayed;
            line[position] = value;
            if (++position == length) position = 0;
            return delayed + 0.6f * value;
        }
    }
}
