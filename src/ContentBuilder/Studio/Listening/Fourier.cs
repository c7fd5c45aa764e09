/*
 * Turns a block of samples into the power of each frequency. Power fades the block in and out,
 * Transform replaces it in place with its Fourier transform, and value i of the result belongs to
 * the frequency i * sampling rate / block length.
 */
using System.Numerics;

namespace Tivane.Studio.Listening;

internal static class Fourier
{
    /// <summary>Returns the power of all frequencies from 0 to half the sampling rate. The number of samples has to be a power of two.</summary>
    public static double[] Power(ReadOnlySpan<float> samples)
    {
        var size = samples.Length;
        var values = new Complex[size];
        // The fade to zero at the edges keeps a tone from smearing over distant frequencies when
        // its period doesn't fit the block.
        for (var i = 0; i < size; i++) values[i] = samples[i] * (0.5 - 0.5 * Math.Cos(2 * Math.PI * i / size));
        Transform(values);
        var power = new double[size / 2];
        for (var i = 0; i < power.Length; i++) power[i] = (values[i] * Complex.Conjugate(values[i])).Real / size;
        return power;
    }

    private static void Transform(Complex[] values)
    {
        // Sorts the values by their index with its bits reversed, as the merging below needs: with
        // 8 values, 1 swaps with 4, and 3 with 6. The test i < j keeps a pair from being swapped
        // back.
        for (int i = 1, j = 0; i < values.Length; i++)
        {
            var bit = values.Length >> 1;
            for (; (j & bit) != 0; bit >>= 1) j ^= bit;
            j ^= bit;
            if (i < j) (values[i], values[j]) = (values[j], values[i]);
        }
        for (var length = 2; length <= values.Length; length <<= 1)
        {
            var turn = Complex.FromPolarCoordinates(1, -2 * Math.PI / length);
            for (var start = 0; start < values.Length; start += length)
            {
                var factor = Complex.One;
                for (var i = 0; i < length / 2; i++)
                {
                    var even = values[start + i];
                    var odd = values[start + i + length / 2] * factor;
                    values[start + i] = even + odd;
                    values[start + i + length / 2] = even - odd;
                    factor *= turn;
                }
            }
        }
    }
}
