using SkiaSharp;

namespace Tivane.Art.Interface;

/// <summary>Finds typefaces that are installed on this computer. The fonts of the game and the words in its pictures are made from them.</summary>
public static class Typefaces
{
    /// <summary>The typeface for which the game's texts and screens are designed.</summary>
    public const string Designed = "M PLUS 2";

    /// <summary>Supported typefaces, the best one first: the designed one, then those that operating systems come with.</summary>
    private static readonly string[] families =
    [
        Designed, "M PLUS 1", "Noto Sans CJK JP", "Noto Sans JP", "Hiragino Sans", "Yu Gothic UI", "Yu Gothic", "Meiryo", "VL PGothic", "IPAPGothic",
        "MS PGothic",
    ];

    /// <summary>Name of the best supported typeface that is installed.</summary>
    public static string Chosen { get; } = Array.Find(families, static family => Find(family, Weight.Bold) is not null)
        ?? throw new FileNotFoundException($"This computer has no Japanese font. Install {Designed}, or one of: {string.Join(", ", families[1..])}.");

    /// <summary>Returns all supported typefaces that are installed, the best one first.</summary>
    public static IReadOnlyList<SKTypeface> In(Weight weight) => [.. families.Select(family => Find(family, weight)).OfType<SKTypeface>()];

    /// <summary>Returns how thick the strokes of the designed typeface are in a weight, for a text of size 1.</summary>
    public static float StrokeWidth(Weight weight) => weight switch { Weight.Medium => 0.105f, Weight.Bold => 0.133f, _ => 0.162f };

    /// <summary>
    /// Returns how thick the strokes of an installed typeface really are, for a text of size 1. Many typefaces have only few weights.
    /// </summary>
    public static float StrokeWidth(SKTypeface typeface)
    {
        const float size = 1000;
        using var font = new SKFont(typeface, size) { Hinting = SKFontHinting.None, LinearMetrics = true };
        // In all Japanese typefaces, this character is a single horizontal stroke, so its height is the thickness of the strokes.
        using var dash = font.GetTextPath("ー", SKPoint.Empty);
        return dash.TightBounds.Height / size;
    }

    private static SKTypeface? Find(string family, Weight weight) =>
        SKFontManager.Default.MatchFamily(family, new SKFontStyle((int)weight, (int)SKFontStyleWidth.Normal, SKFontStyleSlant.Upright));
}
