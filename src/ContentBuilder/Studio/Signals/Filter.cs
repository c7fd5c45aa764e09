using System.Runtime.CompilerServices;

namespace Tivane.Studio.Signals;

/// <summary>
/// An audio filter of second order (a state variable filter), which stays stable while its frequency is changed. All shapes use the same calculation.
/// The sharpness is its Q factor.
/// </summary>
public struct Filter
{
    private enum Shape { Low, High, Band, Bell, HighShelf }

    private readonly Shape shape;

    /// <summary>Square root of the factor by which Bell and HighShelf amplify their frequencies.</summary>
    private readonly double gain;
    private float a1, a2, a3, dry, band, low;
    private float state1, state2;

    private Filter(Shape shape, double frequency, double sharpness, double decibels = 0)
    {
        this.shape = shape;
        gain = Math.Pow(10, decibels / 40);
        Tune(frequency, sharpness);
    }

    public static Filter LowPass(double frequency, double sharpness = 0.707) => new(Shape.Low, frequency, sharpness);
    public static Filter HighPass(double frequency, double sharpness = 0.707) => new(Shape.High, frequency, sharpness);
    public static Filter BandPass(double frequency, double sharpness) => new(Shape.Band, frequency, sharpness);
    public static Filter Bell(double frequency, double decibels, double sharpness = 1) => new(Shape.Bell, frequency, sharpness, decibels);
    public static Filter HighShelf(double frequency, double decibels) => new(Shape.HighShelf, frequency, 0.707, decibels);

    public void Tune(double frequency, double sharpness = 0.707)
    {
        var g = Math.Tan(Math.PI * Math.Clamp(frequency, 10, Wave.Rate * 0.46) / Wave.Rate);
        var k = 1 / sharpness;
        switch (shape)
        {
            case Shape.Bell: k /= gain; break;
            case Shape.HighShelf: g *= Math.Sqrt(gain); break;
        }
        (dry, band, low) = shape switch
        {
            Shape.Low => (0f, 0f, 1f),
            Shape.High => (1f, (float)-k, -1f),
            Shape.Band => (0f, (float)k, 0f),
            Shape.Bell => (1f, (float)(k * (gain * gain - 1)), 0f),
            _ => ((float)(gain * gain), (float)(k * (1 - gain) * gain), (float)(1 - gain * gain)),
        };
        a1 = (float)(1 / (1 + g * (g + k)));
        a2 = (float)g * a1;
        a3 = (float)g * a2;
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float Next(float input)
    {
        var v3 = input - state2;
        var v1 = a1 * state1 + a2 * v3;
        var v2 = state2 + a2 * state1 + a3 * v3;
        state1 = 2 * v1 - state1;
        state2 = 2 * v2 - state2;
        return dry * input + band * v1 + low * v2;
    }

    public void Apply(Span<float> samples)
    {
        // Works on a copy of the filter, because the processor can keep its values in registers. That is faster.
        var own = this;
        for (var i = 0; i < samples.Length; i++) samples[i] = own.Next(samples[i]);
        this = own;
    }

    /// <summary>
    /// Filters both channels, with a copy of the filter for each. Both run in one loop, because a filter spends most of its time waiting for its own
    /// last result.
    /// </summary>
    public readonly void Apply(Wave wave)
    {
        Filter first = this, second = this;
        Span<float> left = wave.Left, right = wave.Right;
        for (var i = 0; i < left.Length; i++)
        {
            left[i] = first.Next(left[i]);
            right[i] = second.Next(right[i]);
        }
    }
}
