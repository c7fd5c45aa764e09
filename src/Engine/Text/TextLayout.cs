using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// Finds the place of every character of a text. It works when something is asked of it after a change, and keeps its lists for the next
/// text. How many characters show, and in which colours, is no matter of layout.
/// </summary>
/// <remarks>
/// Tags hold until their end: &lt;color=FF7896&gt;…&lt;/color&gt;, &lt;alpha=0.5&gt;, &lt;size=30&gt; or &lt;size=120%&gt;, and &lt;b&gt; for the
/// next heavier weight. &lt;br&gt; begins a new line, &lt;lt&gt; is a &lt;. All others are shown as they stand.
/// </remarks>
public sealed class TextLayout
{
    private readonly Letters letters = new();
    private readonly TextPlacer placer;
    private bool isRead;
    private bool isPlaced;
    private Vector2 preferred;

    /// <param name="font">Can follow later, but must be there before anything is asked of the layout.</param>
    public TextLayout(Font? font = null)
    {
        Font = font!;
        placer = new(this, letters);
    }

    public Font Font { get; set => SetText(ref field, value); }

    public string Text { get; set => SetText(ref field, value); } = "";

    public FontWeight Weight { get; set => SetText(ref field, value); } = FontWeight.Bold;

    public float Size { get; set => SetText(ref field, value); } = 24;

    /// <summary>Added between letters, in hundredths of the size.</summary>
    public float LetterSpacing { get; set => SetText(ref field, value); }

    /// <summary>From line to line, as a multiple of what the font asks for.</summary>
    public float LineSpacing { get; set => SetText(ref field, value); } = 1;

    /// <summary>Whether pairs of letters like AV move together.</summary>
    public bool HasKerning { get; set => SetText(ref field, value); } = true;

    /// <summary>False shows tags as they stand: for what players have written.</summary>
    public bool HasTags { get; set => SetText(ref field, value); } = true;

    /// <summary>Where the text belongs. A side of 0 sets no limit: the text lies around that point.</summary>
    public Rect Box { get; set => SetPlace(ref field, value); }

    /// <summary>Whether lines end at the box's edge.</summary>
    public bool Wraps { get; set => SetPlace(ref field, value); } = true;

    public Align Align { get; set => SetPlace(ref field, value); } = Align.Top | Align.Left;

    public TextOverflow Overflow { get; set => SetPlace(ref field, value); }

    /// <summary>As small as <see cref="TextOverflow.Shrink"/> may make the text.</summary>
    public float SmallestSize { get; set => SetPlace(ref field, value); } = 12;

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

    /// <summary>The size in which the text stands, smaller than its own where it had to shrink.</summary>
    public float PlacedSize => Place().Size;

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(Place().Lines);

    /// <summary>The characters that have a picture, in reading order.</summary>
    public ReadOnlySpan<PlacedGlyph> Glyphs => CollectionsMarshal.AsSpan(Place().Glyphs);

    /// <summary>What the tags make of the text's colour. The first one is that of characters outside all tags.</summary>
    public ReadOnlySpan<TextTint> Tints => CollectionsMarshal.AsSpan(Read().Tints);

    /// <summary>The height that the text takes when its lines are wrapped at a width.</summary>
    public float HeightWithin(float width)
    {
        Read();
        return placer.Measure(Size, width, out _).Y;
    }

    /// <summary>How far the first characters of a text in one line reach.</summary>
    public float WidthOf(int characterCount)
    {
        Read();
        var width = 0f;
        for (var i = 0; i < Math.Min(characterCount, letters.Count); i++) width += letters[i].Advance;
        return width * Size;
    }

    private void SetText<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value)) (field, isRead, isPlaced) = (value, false, false);
    }

    private void SetPlace<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value)) (field, isPlaced) = (value, false);
    }

    private Letters Read()
    {
        if (isRead) return letters;
        isRead = true;
        letters.Read(Text, Font, Weight, Size, HasTags, HasKerning, LetterSpacing / 100);
        preferred = placer.Measure(Size, float.PositiveInfinity, out _);
        return letters;
    }

    private TextPlacer Place()
    {
        if (isPlaced) return placer;
        isPlaced = true;
        Read();
        placer.Place();
        Passes++;
        return placer;
    }
}
