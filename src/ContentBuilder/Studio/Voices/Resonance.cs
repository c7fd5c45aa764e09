namespace Tivane.Studio.Voices;

/// <summary>A filter that imitates one resonance of mouth and throat.</summary>
internal struct Resonance
{
    private float gain, forward, back, last, beforeLast;

    public void Tune(double frequency, double width)
    {
        var radius = Math.Exp(-Math.PI * width / Wave.Rate);
        forward = (float)(2 * radius * Math.Cos(2 * Math.PI * frequency / Wave.Rate));
        back = (float)(-radius * radius);
        gain = 1 - forward - back;
    }

    /// <summary>Returns the factor by which the filter changes the strength of this frequency.</summary>
    public readonly double Response(double frequency)
    {
        var (sin, cos) = Math.SinCos(2 * Math.PI * frequency / Wave.Rate);
        var real = 1 - forward * cos - back * (cos * cos - sin * sin);
        var imaginary = forward * sin + back * 2 * sin * cos;
        return gain / Math.Sqrt(real * real + imaginary * imaginary);
    }

    public float Next(float input)
    {
        var value = gain * input + forward * last + back * beforeLast;
        (beforeLast, last) = (last, value);
        return value;
    }
}
