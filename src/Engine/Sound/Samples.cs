using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>Operations on the samples of sounds. They use the processor's vector instructions, because every sample passes through them.</summary>
internal static class Samples
{
    public static void Add(Span<float> into, ReadOnlySpan<float> added)
    {
        var wide = MemoryMarshal.Cast<float, Vector<float>>(into);
        var more = MemoryMarshal.Cast<float, Vector<float>>(added);
        for (var i = 0; i < more.Length; i++) wide[i] += more[i];
        for (var i = more.Length * Vector<float>.Count; i < added.Length; i++) into[i] += added[i];
    }

    public static void Scale(Span<float> samples, float gain)
    {
        var wide = MemoryMarshal.Cast<float, Vector<float>>(samples);
        for (var i = 0; i < wide.Length; i++) wide[i] *= gain;
        for (var i = wide.Length * Vector<float>.Count; i < samples.Length; i++) samples[i] *= gain;
    }

    /// <summary>Converts 16-bit samples to floating point from -1 to 1.</summary>
    public static void Convert(ReadOnlySpan<short> from, Span<float> into)
    {
        const float scale = 1f / short.MaxValue;
        var numbers = MemoryMarshal.Cast<short, Vector<short>>(from);
        var wide = MemoryMarshal.Cast<float, Vector<float>>(into);
        for (var i = 0; i < numbers.Length; i++)
        {
            Vector.Widen(numbers[i], out var first, out var second);
            wide[2 * i] = Vector.ConvertToSingle(first) * scale;
            wide[2 * i + 1] = Vector.ConvertToSingle(second) * scale;
        }
        for (var i = numbers.Length * Vector<short>.Count; i < from.Length; i++) into[i] = from[i] * scale;
    }

    /// <summary>Converts samples from -1 to 1 to 16 bits. Greater values are clipped.</summary>
    public static void Convert(ReadOnlySpan<float> from, Span<short> into)
    {
        for (var i = 0; i < from.Length; i++) into[i] = (short)MathF.Round(Math.Clamp(from[i], -1, 1) * short.MaxValue);
    }
}
