using System.Globalization;

namespace Tivane.Engine;

/// <summary>A range from which a random number is chosen. In files it is written as both ends, or as a single number for a fixed value.</summary>
public readonly record struct Between(float Least, float Most)
{
    public static implicit operator Between(float always) => new(always, always);

    public static Between Parse(string text)
    {
        var parts = text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries);
        Span<float> ends = stackalloc float[2];
        for (var i = 0; i < parts.Length; i++)
            if (i == 2 || !float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out ends[i])) throw Wrong(text);
        return parts.Length switch { 1 => new Between(ends[0], ends[0]), 2 => new Between(ends[0], ends[1]), _ => throw Wrong(text) };
    }

    public float Pick(Random random) => Least == Most ? Least : Least + (Most - Least) * random.NextSingle();

    private static FormatException Wrong(string text) => new($"'{text}' should be a number such as 1.5, or the two ends of a range such as 1 2");
}
