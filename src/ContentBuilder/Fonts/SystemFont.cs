using SkiaSharp;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>A typeface of this computer, in one weight.</summary>
public sealed class SystemFont
{
    /// <summary>From the typeface that the game is designed with to those that systems come with.</summary>
    private static readonly string[] Families =
    [
        "M PLUS 2", "M PLUS 1", "Noto Sans CJK JP", "Noto Sans JP", "Hiragino Sans", "Yu Gothic UI", "Yu Gothic", "Meiryo", "VL PGothic", "IPAPGothic",
        "MS PGothic",
    ];

    private const float MeasuredSize = 1000;

    /// <summary>The table with a typeface's version, date and checksum.</summary>
    private const uint HeadTable = 'h' << 24 | 'e' << 16 | 'a' << 8 | 'd';

    private readonly SKFont font;

    private SystemFont(SKTypeface typeface)
    {
        Typeface = typeface;
        font = new(typeface, MeasuredSize) { Hinting = SKFontHinting.None, LinearMetrics = true };
        // Every Japanese typeface draws this one as a straight, level stroke.
        using var dash = font.GetTextPath("ー", SKPoint.Empty);
        StrokeWidth = dash.TightBounds.Height / MeasuredSize;
    }

    public SKTypeface Typeface { get; }

    /// <summary>How thick its strokes are, for a text of size 1.</summary>
    public float StrokeWidth { get; }

    /// <summary>All that this computer has, the best first.</summary>
    public static IReadOnlyList<SystemFont> In(FontWeight weight)
    {
        var style = new SKFontStyle(weight switch { FontWeight.Medium => 500, FontWeight.Bold => 700, _ => 800 }, (int)SKFontStyleWidth.Normal,
            SKFontStyleSlant.Upright);
        SystemFont[] found =
            [.. Families.Select(family => SKFontManager.Default.MatchFamily(family, style)).OfType<SKTypeface>().Select(typeface => new SystemFont(typeface))];
        return found.Length > 0 ? found
            : throw new InvalidOperationException($"This computer has no Japanese font. Install one of: {string.Join(", ", Families)}.");
    }

    /// <summary>Tells versions of the typeface apart.</summary>
    public string Revision => ContentBuilder.Fingerprint.Of(Typeface.GetTableData(HeadTable))[..8];

    public bool Has(char character) => font.ContainsGlyph(character);

    /// <summary>How far a character moves the pen, for a text of size 1.</summary>
    public float Advance(char character) => font.MeasureText([font.GetGlyph(character)]) / MeasuredSize;

    /// <summary>A character's outline, for a text of size 1 that stands at 0,0; y grows downwards.</summary>
    public SKPath Outline(char character)
    {
        var path = font.GetGlyphPath(font.GetGlyph(character)) ?? new SKPath();
        path.Transform(SKMatrix.CreateScale(1 / MeasuredSize, 1 / MeasuredSize));
        return path;
    }
}
