using System.Numerics;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// Computes the position of each character in a text. It does so when a result is read for the first time after a change, and reuses its lists to
/// avoid allocations. Colours and the number of visible characters don't affect the layout.
/// </summary>
/// <remarks>
/// Supported tags: &lt;color=FF7896&gt;, &lt;alpha=0.5&gt;, &lt;size=30&gt; or &lt;size=120%&gt;, and &lt;b&gt; for the next heavier weight, each
/// until its closing tag such as &lt;/color&gt;. &lt;br&gt; starts a new line, &lt;lt&gt; is the character &lt;. Unknown tags are shown as text.
/// </remarks>
public sealed class TextLayout
{
    private readonly Letters letters = new();
    private readonly TextPlacer placer;
    private bool isRead;
    private bool isPlaced;
    private Vector2 preferred;

    /// <param name="font">Can be set later, but must be set before any result of the layout is read.</param>
    public TextLayout(Font? font = null)
    {
        Font = font!;
        placer = new(this, letters);
    }

    public Font Font { get; set => SetText(ref field, value); }

    public string Text { get; set => SetText(ref field, value); } = "";

    public FontWeight Weight { get; set => SetText(ref field, value); } = FontWeight.Bold;

    public float Size { get; set => SetText(ref field, value); } = 24;

    /// <summary>Additional space between letters, in hundredths of the font size.</summary>
    public float LetterSpacing { get; set => SetText(ref field, value); }

    /// <summary>Distance between lines, as a multiple of the font's normal distance.</summary>
    public float LineSpacing { get; set => SetText(ref field, value); } = 1;

    /// <summary>Whether letters in pairs such as "AV" are moved closer together.</summary>
    public bool HasKerning { get; set => SetText(ref field, value); } = true;

    /// <summary>Whether tags such as &lt;b&gt; format the text. False for texts that players have written, which are shown unchanged.</summary>
    public bool HasTags { get; set => SetText(ref field, value); } = true;

    /// <summary>The rectangle in which the text is aligned. A width or height of 0 sets no limit: the text is then aligned to that point.</summary>
    public Rect Box { get; set => SetPlace(ref field, value); }

    /// <summary>Whether the text continues on a new line at the edge of the box.</summary>
    public bool Wraps { get; set => SetPlace(ref field, value); } = true;

    public Align Align { get; set => SetPlace(ref field, value); } = Align.Top | Align.Left;

    public TextOverflow Overflow { get; set => SetPlace(ref field, value); }

    /// <summary>Smallest font size to which <see cref="TextOverflow.Shrink"/> may reduce the text.</summary>
    public float SmallestSize { get; set => SetPlace(ref field, value); } = 12;

    /// <summary>How many times the positions have been computed. Tests check with it that this happens only after a change.</summary>
    public int Passes { get; private set; }

    /// <summary>Number of characters in the text, including spaces and line breaks but no tags.</summary>
    public int CharacterCount => Read().Count;

    /// <summary>Size that the text takes without wrapped lines.</summary>
    public Vector2 PreferredSize
    {
        get
        {
            Read();
            return preferred;
        }
    }

    /// <summary>Font size with which the text is shown; less than <see cref="Size"/> if the text was shrunk to fit.</summary>
    public float PlacedSize => Place().Size;

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(Place().Lines);

    /// <summary>The visible characters in reading order, without spaces and line breaks.</summary>
    public ReadOnlySpan<PlacedGlyph> Glyphs => CollectionsMarshal.AsSpan(Place().Glyphs);

    /// <summary>The colours and alphas that characters get from tags. The first entry is for characters outside of all tags.</summary>
    public ReadOnlySpan<TextTint> Tints => CollectionsMarshal.AsSpan(Read().Tints);

    /// <summary>Returns the height of the text if its lines are wrapped at the given width.</summary>
    public float HeightWithin(float width)
    {
        Read();
        return placer.Measure(Size, width, out _).Y;
    }

    /// <summary>Returns the width of the first characters, for a text that is a single line.</summary>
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
