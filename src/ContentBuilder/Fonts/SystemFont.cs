using SkiaSharp;
using Tivane.Art.Interface;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>One weight of a font that is installed on this computer.</summary>
public sealed class SystemFont
{
    private const float MeasuredSize = 1000;

    /// <summary>Tag of the table "head" in a font file, which contains the font's version, date and checksum.</summary>
    private const uint HeadTable = 'h' << 24 | 'e' << 16 | 'a' << 8 | 'd';

    private readonly SKFont font;

    private SystemFont(SKTypeface typeface)
    {
        Typeface = typeface;
        font = new(typeface, MeasuredSize) { Hinting = SKFontHinting.None, LinearMetrics = true };
        StrokeWidth = Typefaces.StrokeWidth(typeface);
    }

    public SKTypeface Typeface { get; }

    /// <summary>Thickness of the font's strokes, at font size 1.</summary>
    public float StrokeWidth { get; }

    /// <summary>Returns all suitable fonts on this computer, the best one first.</summary>
    public static IReadOnlyList<SystemFont> In(FontWeight weight) =>
        [.. Typefaces.In(Of(weight)).Select(static typeface => new SystemFont(typeface))];

    /// <summary>Converts a font weight of the game to the same weight in the code that draws pictures.</summary>
    internal static Weight Of(FontWeight weight) => weight switch { FontWeight.Medium => Weight.Medium, FontWeight.Bold => Weight.Bold, _ => Weight.ExtraBold };

    /// <summary>Changes whenever another version of the font is installed.</summary>
    public string Revision => ContentBuilder.Fingerprint.Of(Typeface.GetTableData(HeadTable))[..8];

    public bool Has(char character) => font.ContainsGlyph(character);

    /// <summary>Returns the distance from the beginning of a character to that of the next one, at font size 1.</summary>
    public float Advance(char character) => font.MeasureText([font.GetGlyph(character)]) / MeasuredSize;

    /// <summary>Returns the outline of a character at font size 1. The character begins at 0,0 on the baseline; y points down.</summary>
    public SKPath Outline(char character)
    {
        var path = font.GetGlyphPath(font.GetGlyph(character)) ?? new SKPath();
        path.Transform(SKMatrix.CreateScale(1 / MeasuredSize, 1 / MeasuredSize));
        return path;
    }
}
