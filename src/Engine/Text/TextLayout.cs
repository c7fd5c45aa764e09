using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// Finds the place of every character of a text. It works when something is asked of it after a change, and keeps its lists for the next
/// text. How many characters show, and in which colours, is no matter of layout.
/// </summary>
public sealed class TextLayout(Font font)
{
    /// <summary>Sums of widths differ in their last digits from the width that a text asked for.</summary>
    private const float Tolerance = 0.01f;

    private readonly Letters letters = new();
    private readonly List<TextLine> lines = [];
    private readonly List<PlacedGlyph> glyphs = [];
    private bool isRead;
    private bool isPlaced;
    private Vector2 preferred;
    private float placedSize;

    public Font Font { get; set => Reread(ref field, value); } = font;

    public string Text { get; set => Reread(ref field, value); } = "";

    public FontWeight Weight { get; set => Reread(ref field, value); } = FontWeight.Bold;

    public float Size { get; set => Reread(ref field, value); } = 24;

    /// <summary>Added between letters, in hundredths of the size.</summary>
    public float LetterSpacing { get; set => Reread(ref field, value); }

    /// <summary>From line to line, as a multiple of what the font asks for.</summary>
    public float LineSpacing { get; set => Reread(ref field, value); } = 1;

    /// <summary>Whether pairs of letters like AV move together.</summary>
    public bool HasKerning { get; set => Reread(ref field, value); } = true;

    /// <summary>Whether <see cref="TextTag">tags</see> in the text take effect; without, they are shown as they stand.</summary>
    public bool HasTags { get; set => Reread(ref field, value); } = true;

    /// <summary>Where the text belongs. A side of 0 sets no limit: the text lies around that point.</summary>
    public Rect Box { get; set => Replace(ref field, value); }

    /// <summary>Whether lines end at the box's edge.</summary>
    public bool Wraps { get; set => Replace(ref field, value); } = true;

    public HorizontalAlignment Horizontal { get; set => Replace(ref field, value); }

    public VerticalAlignment Vertical { get; set => Replace(ref field, value); }

    public TextOverflow Overflow { get; set => Replace(ref field, value); }

    /// <summary>As small as <see cref="TextOverflow.Shrink"/> may make the text.</summary>
    public float SmallestSize { get; set => Replace(ref field, value); } = 12;

    /// <summary>How many times characters were placed. It rises only after a change.</summary>
    public int Passes { get; private set; }

    /// <summary>All characters without the tags; spaces and line breaks count.</summary>
    public int CharacterCount => Read().Count;

    /// <summary>The size with no line wrapped.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            Read();
            return preferred;
        }
    }

    /// <summary>What the tags make of the text's colour. The first one is that of characters outside all tags.</summary>
    public ReadOnlySpan<TextTint> Tints => CollectionsMarshal.AsSpan(Read().Tints);

    /// <summary>The characters that have a picture, in reading order.</summary>
    public ReadOnlySpan<PlacedGlyph> Glyphs
    {
        get
        {
            Place();
            return CollectionsMarshal.AsSpan(glyphs);
        }
    }

    public ReadOnlySpan<TextLine> Lines
    {
        get
        {
            Place();
            return CollectionsMarshal.AsSpan(lines);
        }
    }

    /// <summary>The size in which the text stands, smaller than its own where it had to shrink.</summary>
    public float PlacedSize
    {
        get
        {
            Place();
            return placedSize;
        }
    }

    /// <summary>The height that the text takes when its lines are wrapped at a width.</summary>
    public float HeightWithin(float width)
    {
        Read();
        return Measure(Size, width, out _).Y;
    }

    private void Reread<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value)) (field, isRead, isPlaced) = (value, false, false);
    }

    private void Replace<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value)) (field, isPlaced) = (value, false);
    }

    private Letters Read()
    {
        if (isRead) return letters;
        letters.Read(Text, Font, Weight, Size, HasTags, HasKerning, LetterSpacing / 100);
        preferred = Measure(Size, float.PositiveInfinity, out _);
        isRead = true;
        return letters;
    }

    private Vector2 Measure(float size, float width, out bool splitsWord)
    {
        var needed = Vector2.Zero;
        splitsWord = false;
        for (var next = letters.Count > 0 ? 0 : -1; next >= 0;)
        {
            var line = letters.LineFrom(next, (width + Tolerance) / size);
            needed = new(MathF.Max(needed.X, line.Width * size), needed.Y + Height(line, next == 0) * size);
            splitsWord |= line.SplitsWord;
            next = line.Next;
        }
        return needed;
    }

    /// <summary>From the bottom of the line above to the line's own.</summary>
    private float Height(LetterLine line, bool isFirst) => (Font.Ascent + Font.Descent) * line.Size * (isFirst ? 1 : LineSpacing);

    private void Place()
    {
        if (isPlaced) return;
        Read();
        placedSize = Overflow == TextOverflow.Shrink ? FittingSize() : Size;
        var height = PlaceLines();
        var top = Box.Top - (Box.Height - height) * Share((int)Vertical);
        glyphs.Clear();
        foreach (ref var line in CollectionsMarshal.AsSpan(lines))
        {
            // Between two pixels, the horizontal strokes of a small text would blur.
            line = line with { Left = Box.X + (Box.Width - line.Width) * Share((int)Horizontal), Baseline = MathF.Round(top + line.Baseline) };
            PlaceGlyphs(line);
        }
        Passes++;
        isPlaced = true;
    }

    private static float Share(int alignment) => alignment / 2f;

    private float FittingSize()
    {
        if (Fits(Size)) return Size;
        var (fitting, tooLarge) = (MathF.Min(SmallestSize, Size), Size);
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
        return !splitsWord && IsWithin(needed.X, Box.Width) && IsWithin(needed.Y, Box.Height);
    }

    private float WrapWidth => Wraps && Box.Width > 0 ? Box.Width : float.PositiveInfinity;

    private static bool IsWithin(float length, float limit) => limit <= 0 || length <= limit + Tolerance;

    /// <summary>Finds the lines below a top at 0, and gives back their height.</summary>
    private float PlaceLines()
    {
        var height = 0f;
        lines.Clear();
        for (var next = letters.Count > 0 ? 0 : -1; next >= 0;)
        {
            var line = letters.LineFrom(next, (WrapWidth + Tolerance) / placedSize);
            var below = height + Height(line, next == 0) * placedSize;
            if (Overflow == TextOverflow.Truncate && lines.Count > 0 && !IsWithin(below, Box.Height))
            {
                lines[^1] = Cut(lines[^1]);
                break;
            }
            height = below;
            var placed = new TextLine(line.First, line.End, line.Width * placedSize, 0, Font.Descent * line.Size * placedSize - height, false);
            lines.Add(Overflow == TextOverflow.Truncate && !IsWithin(placed.Width, Box.Width) ? Cut(placed) : placed);
            next = line.Next;
        }
        return height;
    }

    /// <summary>Takes letters from a line's end until … has room there.</summary>
    private TextLine Cut(TextLine line)
    {
        if (line.IsCut) return line;
        var (end, width) = (line.End, 0f);
        for (var i = line.First; i < end; i++) width += letters[i].Advance;
        while (end > line.First && (LineBreaks.IsSpace(letters[end - 1].Character) || !IsWithin((width + Ellipsis(line.First, end).Width) * placedSize, Box.Width))) width -= letters[--end].Advance;
        return line with { End = end, Width = (width + Ellipsis(line.First, end).Width) * placedSize, IsCut = true };
    }

    /// <summary>It looks like the letter before it.</summary>
    private Letter Ellipsis(int first, int end) => letters[Math.Max(first, end - 1)] with { Character = '…' };

    private void PlaceGlyphs(TextLine line)
    {
        var pen = line.Left;
        for (var i = line.First; i < line.End; i++)
        {
            Add(letters[i], i, pen, line.Baseline);
            pen += letters[i].Advance * placedSize;
        }
        if (line.IsCut) Add(Ellipsis(line.First, line.End), line.End, pen, line.Baseline);
    }

    private void Add(Letter letter, int character, float pen, float baseline)
    {
        ref readonly var glyph = ref letter.Face[letter.Character];
        if (!glyph.IsBlank) glyphs.Add(new(glyph, new(pen, baseline), letter.Size * placedSize, character, letter.Tint));
    }
}
