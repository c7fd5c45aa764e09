using System.Runtime.Intrinsics;

namespace Tivane.Engine;

/// <summary>Eight by eight values of a movie's picture, told as a sum of waves: most pictures need few of them.</summary>
internal static class MovieBlock
{
    public const int Side = 8, Count = Side * Side;

    /// <summary>The waves from coarse to fine, in which order the last ones are mostly absent.</summary>
    public static readonly byte[] Order = [.. Enumerable.Range(0, Count).Select(static wave => (byte)wave).OrderBy(static wave => wave % Side + wave / Side)];

    /// <summary>How exactly each wave is told: nobody sees small errors of the fine ones, nor of colours.</summary>
    public static readonly float[] LightSteps = Steps(9, 2.4f), ColorSteps = Steps(13, 4);

    /// <summary>The values of a wave along one side, each wave a vector.</summary>
    private static readonly Vector256<float>[] waves = [.. Enumerable.Range(0, Side).Select(static wave => Vector256.Create([.. Enumerable.Range(0, Side)
        .Select(place => MathF.Cos((2 * place + 1) * wave * MathF.PI / (2 * Side)) * (wave == 0 ? MathF.Sqrt(1f / Side) : MathF.Sqrt(2f / Side)))]))];

    /// <summary>Adds up the waves.</summary>
    /// <param name="strengths">Of each wave, by its row and column.</param>
    /// <param name="into">Gets the values, row by row.</param>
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

    /// <summary>Finds the waves that add up to these values.</summary>
    public static void Analyse(ReadOnlySpan<float> values, Span<float> strengths)
    {
        for (var down = 0; down < Side; down++)
        {
            var row = Vector256<float>.Zero;
            for (var y = 0; y < Side; y++) row += Vector256.Create(values.Slice(y * Side, Side)) * waves[down][y];
            for (var across = 0; across < Side; across++) strengths[down * Side + across] = Vector256.Sum(row * waves[across]);
        }
    }

    private static float[] Steps(float first, float growth) =>
        [.. Enumerable.Range(0, Count).Select(wave => wave == 0 ? Side : first + growth * (wave % Side + wave / Side))];
}
