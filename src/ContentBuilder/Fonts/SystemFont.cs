using SkiaSharp;
using Tivane.Art.Interface;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>A typeface of this computer, in one weight.</summary>
public sealed class SystemFont
{
    private const float MeasuredSize = 1000;

    /// <summary>The table with a typeface's version, date and checksum.</summary>
    private const uint HeadTable = 'h' << 24 | 'e' << 16 | 'a' << 8 | 'd';

    private readonly SKFont font;

    private SystemFont(SKTypeface typeface)
    {
        Typeface = typeface;
        font = new(typeface, MeasuredSize) { Hinting = SKFontHinting.None, LinearMetrics = true };
        StrokeWidth = Typefaces.StrokeWidth(typeface);
    }

    public SKTypeface Typeface { get; }

    /// <summary>How thick its strokes are, for a text of size 1.</summary>
    public float StrokeWidth { get; }

    /// <summary>All that this computer has, the best first.</summary>
    public static IReadOnlyList<SystemFont> In(FontWeight weight) =>
        [.. Typefaces.In(Of(weight)).Select(static typeface => new SystemFont(typeface))];

    /// <summary>The same weight in pictures.</summary>
    internal static Weight Of(FontWeight weight) => weight switch { FontWeight.Medium => Weight.Medium, FontWeight.Bold => Weight.Bold, _ => Weight.ExtraBold };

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
