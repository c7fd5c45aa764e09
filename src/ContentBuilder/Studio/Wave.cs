namespace Tivane.Studio;

/// <summary>
/// A stereo sound with 48,000 samples per second and channel. Its methods change the sound itself and return it, except for <see cref="Cut"/>.
/// </summary>
public sealed class Wave(int length)
{
    public const int Rate = 48000;

    public float[] Left { get; } = new float[length];
    public float[] Right { get; } = new float[length];
    public int Length => Left.Length;
    public double Seconds => (double)Length / Rate;

    public static int Samples(double seconds) => (int)Math.Round(seconds * Rate);

    public static Wave OfSeconds(double seconds) => new(Samples(seconds));

    /// <summary>
    /// Mixes another sound into this one. It begins at the sample <paramref name="at"/>; whatever lies outside this sound is cut off.
    /// </summary>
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

    /// <summary>Returns a copy of a part of this sound. Beyond the sound's ends, the copy is silent.</summary>
    public Wave Cut(int start, int length) => new Wave(length).Add(this, 1, -start);

    /// <summary>Fades in the beginning and fades out the end, so that a piece cut out of a sound doesn't click. Both times are in seconds.</summary>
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

    /// <summary>Returns the samples of both channels in turn (left, right, left …), as encoders need them.</summary>
    public float[] Interleave()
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
