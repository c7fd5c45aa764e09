using System.Runtime.Intrinsics;

namespace Tivane.Engine;

/// <summary>
/// Converts blocks of 8 × 8 values of a movie's frame into frequencies and back (a discrete cosine transform). Most blocks need only a few
/// frequencies, which makes files small.
/// </summary>
internal static class MovieBlock
{
    public const int Side = 8, Count = Side * Side;

    /// <summary>The frequencies of a block from low to high. Those at the end are mostly absent, so that the file can leave them out.</summary>
    public static readonly byte[] Order = [.. Enumerable.Range(0, Count).Select(static wave => (byte)wave).OrderBy(static wave => wave % Side + wave / Side)];

    /// <summary>
    /// Accuracy with which each frequency is stored, for brightness and for colours. Larger steps for high frequencies and for colours save space,
    /// because errors there are hardly visible.
    /// </summary>
    public static readonly float[] LightSteps = Steps(9, 2.4f), ColorSteps = Steps(13, 4);

    /// <summary>The cosine waves of the eight frequencies, each as its values at the eight places along a block's side.</summary>
    private static readonly Vector256<float>[] waves = [.. Enumerable.Range(0, Side).Select(static wave => Vector256.Create([.. Enumerable.Range(0, Side)
        .Select(place => MathF.Cos((2 * place + 1) * wave * MathF.PI / (2 * Side)) * (wave == 0 ? MathF.Sqrt(1f / Side) : MathF.Sqrt(2f / Side)))]))];

    /// <summary>Computes the values of a block from its frequencies.</summary>
    /// <param name="strengths">The strength of each frequency, row by row.</param>
    /// <param name="into">Receives the values, row by row.</param>
    public static void Restore(ReadOnlySpan<float> strengths, Span<float> into)
    {
        for (var y = 0; y < Side; y++)
        {
            var row = Vector256<float>.Zero;
            for (var wave = 0; wave < Side; wave++) row += Vector256.Create(strengths.Slice(wave * Side, Side)) * waves[wave][y];
            var values = Vector256<float>.Zero;
            for (var wave = 0; wave < Side; wave++) values += waves[wave] * row[wave];
            values.CopyTo(into[(y * Side)..]);
        }
    }

    /// <summary>Computes the frequencies of a block from its values: the reverse of <see cref="Restore"/>.</summary>
    public static void Analyse(ReadOnlySpan<float> values, Span<float> strengths)
    {
        for (var down = 0; down < Side; down++)
        {
            var row = Vector256<float>.Zero;
            for (var y = 0; y < Side; y++) row += Vector256.Create(values.Slice(y * Side, Side)) * waves[down][y];
            for (var across = 0; across < Side; across++) strengths[down * Side + across] = Vector256.Sum(row * waves[across]);
        }
    }

    /// <summary>
    /// Returns the accuracy for each frequency. The first frequency is eight times the average of a block's values, so a step of 8 stores this
    /// average to the nearest whole value.
    /// </summary>
    private static float[] Steps(float first, float growth) =>
        [.. Enumerable.Range(0, Count).Select(wave => wave == 0 ? Side : first + growth * (wave % Side + wave / Side))];
}
