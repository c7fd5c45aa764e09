using SkiaSharp;

namespace Tivane.Art.Interface;

/// <summary>The typefaces of this computer that the game's texts, and the words in its pictures, are made from.</summary>
public static class Typefaces
{
    /// <summary>The one that the game is designed with.</summary>
    public const string Designed = "M PLUS 2";

    /// <summary>From that one to those that systems come with.</summary>
    private static readonly string[] families =
    [
        Designed, "M PLUS 1", "Noto Sans CJK JP", "Noto Sans JP", "Hiragino Sans", "Yu Gothic UI", "Yu Gothic", "Meiryo", "VL PGothic", "IPAPGothic",
        "MS PGothic",
    ];

    /// <summary>The best one that is there.</summary>
    /// <exception cref="TypeInitializationException">There is none.</exception>
    public static string Chosen { get; } = Array.Find(families, static family => Find(family, Weight.Bold) is not null)
        ?? throw new FileNotFoundException($"This computer has no Japanese font. Install {Designed}, or one of: {string.Join(", ", families[1..])}.");

    /// <summary>All that are there, the best first.</summary>
    public static IReadOnlyList<SKTypeface> In(Weight weight) => [.. families.Select(family => Find(family, weight)).OfType<SKTypeface>()];

    /// <summary>How thick strokes are in each weight of the designed typeface, for a text of size 1.</summary>
    public static float StrokeWidth(Weight weight) => weight switch { Weight.Medium => 0.105f, Weight.Bold => 0.133f, _ => 0.162f };

    /// <summary>How thick they are in a typeface: many have few weights.</summary>
    public static float StrokeWidth(SKTypeface typeface)
    {
        const float size = 1000;
        using var font = new SKFont(typeface, size) { Hinting = SKFontHinting.None, LinearMetrics = true };
        // Every Japanese typeface draws this one as a straight, level stroke.
        using var dash = font.GetTextPath("ー", SKPoint.Empty);
        return dash.TightBounds.Height / size;
    }

    private static SKTypeface? Find(string family, Weight weight) =>
        SKFontManager.Default.MatchFamily(family, new SKFontStyle((int)weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright));
}
