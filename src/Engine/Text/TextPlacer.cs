using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>Divides the letters of a text into lines, and aligns the lines in the text's box.</summary>
internal sealed class TextPlacer(TextLayout text, Letters letters)
{
    /// <summary>
    /// Allowed rounding error in units. The sum of a line's letter widths can differ a little from the width that the text itself has requested.
    /// </summary>
    private const float Tolerance = 0.01f;

    /// <summary>The font size with which the text is shown, after shrinking.</summary>
    public float Size { get; private set; }

    public List<TextLine> Lines { get; } = [];

    public List<PlacedGlyph> Glyphs { get; } = [];

    private float WrapWidth => text.Wraps && text.Box.Width > 0 ? text.Box.Width : float.PositiveInfinity;

    public void Place()
    {
        Size = text.Overflow == TextOverflow.Shrink ? FittingSize() : text.Size;
        var height = PlaceLines();
        var top = text.Box.Top - (text.Box.Height - height) * text.Align.ShareBefore(1);
        Glyphs.Clear();
        foreach (ref var line in CollectionsMarshal.AsSpan(Lines))
        {
            // Baselines are rounded to whole units: between two pixels, the horizontal strokes of small letters would be blurred.
            line = line with { Left = text.Box.X + (text.Box.Width - line.Width) * text.Align.ShareBefore(0), Baseline = MathF.Round(top + line.Baseline) };
            PlaceGlyphs(line);
        }
    }

    /// <summary>Returns the size of the text in a given font size, if its lines are wrapped at the given width.</summary>
    public Vector2 Measure(float size, float width, out bool splitsWord)
    {
        var needed = Vector2.Zero;
        splitsWord = false;
        for (var next = letters.Count > 0 ? 0 : -1; next >= 0;)
        {
            var line = letters.LineFrom(next, (width + Tolerance) / size);
            needed = new(MathF.Max(needed.X, line.Width * size), needed.Y + HeightOf(line) * size);
            splitsWord |= line.SplitsWord;
            next = line.Next;
        }
        return needed;
    }

    private static bool IsWithin(float length, float limit) => limit <= 0 || length <= limit + Tolerance;

    /// <summary>Returns the distance from the bottom of the previous line to the bottom of this one, for a text of size 1.</summary>
    private float HeightOf(LetterLine line) => (text.Font.Ascent + text.Font.Descent) * line.Size * (line.First == 0 ? 1 : text.LineSpacing);

    private float FittingSize()
    {
        if (Fits(text.Size)) return text.Size;
        var (fitting, tooLarge) = (MathF.Min(text.SmallestSize, text.Size), text.Size);
        while (tooLarge - fitting > 0.1f)
        {
            var middle = (fitting + tooLarge) / 2;
            if (Fits(middle)) fitting = middle;
            else tooLarge = middle;
        }
        return fitting;
    }

    private bool Fits(float size)
    {
        var needed = Measure(size, WrapWidth, out var splitsWord);
        return !splitsWord && IsWithin(needed.X, text.Box.Width) && IsWithin(needed.Y, text.Box.Height);
    }

    /// <summary>
    /// Returns the width at which lines are wrapped. For centred text it is the smallest that needs no additional line, so that all lines have a
    /// similar length and no single word is left for the last one.
    /// </summary>
    private float EvenWidth()
    {
        var even = WrapWidth;
        // A text that fits on a single line needs no narrower width.
        if (text.Align.ShareBefore(0) != 0.5f || text.PreferredSize.X * Size / text.Size <= even) return even;
        var height = Measure(Size, even, out var splitsWord).Y;
        if (splitsWord || text.Overflow != TextOverflow.Overflow && !IsWithin(height, text.Box.Height)) return even;
        for (var tooNarrow = 0f; even - tooNarrow > Size / 4;)
        {
            var middle = (even + tooNarrow) / 2;
            if (Measure(Size, middle, out splitsWord).Y <= height + Tolerance && !splitsWord) even = middle;
            else tooNarrow = middle;
        }
        return even;
    }

    /// <summary>Computes the lines, with the top of the first one at height 0. Returns their total height.</summary>
    private float PlaceLines()
    {
        var (height, truncates, width) = (0f, text.Overflow != TextOverflow.Overflow, EvenWidth());
        Lines.Clear();
        for (var next = letters.Count > 0 ? 0 : -1; next >= 0;)
        {
            var line = letters.LineFrom(next, (width + Tolerance) / Size);
            var bottom = height + HeightOf(line) * Size;
            if (truncates && Lines.Count > 0 && !IsWithin(bottom, text.Box.Height))
            {
                Lines[^1] = Cut(Lines[^1]);
                return height;
            }
            var placed = new TextLine(line.First, line.End, line.Width * Size, 0, text.Font.Descent * line.Size * Size - bottom, false);
            Lines.Add(truncates && !IsWithin(placed.Width, text.Box.Width) ? Cut(placed) : placed);
            (height, next) = (bottom, line.Next);
        }
        return height;
    }

    /// <summary>Removes letters from the end of a line until "…" fits behind it.</summary>
    private TextLine Cut(TextLine line)
    {
        if (line.IsCut) return line;
        var (end, width) = (line.End, 0f);
        for (var i = line.First; i < end; i++) width += letters[i].Advance;
        while (end > line.First && (LineBreaks.IsSpace(letters[end - 1].Character) || !IsWithin(WidthWithDots(), text.Box.Width)))
            width -= letters[--end].Advance;
        return line with { End = end, Width = WidthWithDots(), IsCut = true };

        float WidthWithDots() => (width + Dots(line.First, end).Width) * Size;
    }

    /// <summary>Returns a "…" with the font and colour of the letter before it.</summary>
    private Letter Dots(int first, int end) => letters[Math.Max(first, end - 1)] with { Character = '…' };

    private void PlaceGlyphs(TextLine line)
    {
        var pen = line.Left;
        for (var i = line.First; i < line.End; i++)
        {
            Add(letters[i], i, pen, line.Baseline);
            pen += letters[i].Advance * Size;
        }
        if (line.IsCut) Add(Dots(line.First, line.End), line.End, pen, line.Baseline);
    }

    private void Add(Letter letter, int character, float pen, float baseline)
    {
        ref readonly var glyph = ref letter.Face[letter.Character];
        if (!glyph.IsBlank) Glyphs.Add(new(glyph, new(pen, baseline), letter.Size * Size, character, letter.Tint));
    }
}
