namespace Tivane.Studio;

/// <summary>Stereo sound at 48 kHz.</summary>
public sealed class Wave(int length)
{
    public const int Rate = 48000;

    public float[] Left { get; } = new float[length];
    public float[] Right { get; } = new float[length];
    public int Length => Left.Length;
    public double Seconds => (double)Length / Rate;

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);

    public static Wave OfSeconds(double seconds) => new(Samples(seconds));

    /// <summary>Adds another sound from the given sample on; what lies outside this one is left out.</summary>
    public Wave Add(Wave other, float gain = 1, int at = 0)
    {
        for (int i = Math.Max(0, -at), end = Math.Min(other.Length, Length - at); i < end; i++)
        {
            Left[at + i] += other.Left[i] * gain;
            Right[at + i] += other.Right[i] * gain;
        }
        return this;
    }

    public float FindPeak() => Math.Max(Left.Max(MathF.Abs), Right.Max(MathF.Abs));

    public Wave Scale(float gain)
    {
        for (var i = 0; i < Length; i++)
        {
            Left[i] *= gain;
            Right[i] *= gain;
        }
        return this;
    }

    public Wave Cut(int start, int length) => new Wave(length).Add(this, 1, -start);

    /// <summary>Fades both ends, so that a cut never clicks.</summary>
    public Wave Soften(double fadeIn, double fadeOut)
    {
        int rise = Samples(fadeIn), fall = Samples(fadeOut);
        for (var i = 0; i < Math.Max(rise, fall) && i < Length; i++)
        {
            if (i < rise) Multiply(i, (float)i / rise);
            if (i < fall) Multiply(Length - 1 - i, (float)i / fall);
        }
        return this;
    }

    /// <summary>Left and right in turn.</summary>
    public float[] Weave()
    {
        var samples = new float[Length * 2];
        for (var i = 0; i < Length; i++) (samples[2 * i], samples[2 * i + 1]) = (Left[i], Right[i]);
        return samples;
    }

    private void Multiply(int index, float gain)
    {
        Left[index] *= gain;
        Right[index] *= gain;
    }
}
