using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// A text on a canvas, inside its object's rectangle. Colours, outline and <see cref="VisibleCount"/> can change without a new layout of the text.
/// </summary>
public class Label : Graphic, ILayoutSource, IEditableText
{
    private const string UsualFont = "Tivane/Font/Letters.font";

    private readonly TextLayout layout = new() { Align = Align.Center };
    private TextStyle style;

    [FromScene] public string Text { get => layout.Text; set => Change(value, layout.Text, static (layout, value) => layout.Text = value); }

    [FromScene] public float FontSize { get => layout.Size; set => Change(value, layout.Size, static (layout, value) => layout.Size = value); }

    [FromScene] public FontWeight Weight { get => layout.Weight; set => Change(value, layout.Weight, static (layout, value) => layout.Weight = value); }

    /// <summary>The font; the game's standard font unless set.</summary>
    [FromScene] public Font? Font { get => layout.Font; set => Change(value, layout.Font, static (layout, value) => layout.Font = value!); }

    /// <summary>Position of the text in the object's rectangle; the middle unless set.</summary>
    [FromScene] public Align Align { get => layout.Align; set => layout.Align = value; }

    [FromScene] public TextOverflow Overflow { get => layout.Overflow; set => layout.Overflow = value; }

    /// <summary>
    /// The smallest font size to which the text is reduced if it doesn't fit and <see cref="Overflow"/> is <see cref="TextOverflow.Shrink"/>.
    /// </summary>
    [FromScene] public float SmallestSize { get => layout.SmallestSize; set => layout.SmallestSize = value; }

    /// <summary>Whether the text continues on a new line at the edge of the object's rectangle.</summary>
    [FromScene] public bool Wraps { get => layout.Wraps; set => Change(value, layout.Wraps, static (layout, value) => layout.Wraps = value); }

    /// <summary>Additional space between letters, in hundredths of the font size.</summary>
    [FromScene] public float LetterSpacing { get => layout.LetterSpacing; set =>
        Change(value, layout.LetterSpacing, static (layout, value) => layout.LetterSpacing = value); }

    /// <summary>Distance between lines, as a multiple of the font's normal distance.</summary>
    [FromScene] public float LineSpacing { get => layout.LineSpacing; set =>
        Change(value, layout.LineSpacing, static (layout, value) => layout.LineSpacing = value); }

    /// <summary>Whether letters in pairs such as "AV" are moved closer together.</summary>
    [FromScene] public bool HasKerning { get => layout.HasKerning; set =>
        Change(value, layout.HasKerning, static (layout, value) => layout.HasKerning = value); }

    /// <summary>Whether tags such as &lt;b&gt; format the text. False for texts that players have written, which are shown unchanged.</summary>
    [FromScene] public bool HasTags { get => layout.HasTags; set => Change(value, layout.HasTags, static (layout, value) => layout.HasTags = value); }

    /// <summary>How many characters of the text are visible, counted from its start without tags.</summary>
    [FromScene] public int VisibleCount { get; set; } = int.MaxValue;

    /// <summary>
    /// Makes letters bolder, or thinner if negative. The unit of this and of the lengths below is explained at <see cref="TextStyle"/>.
    /// </summary>
    [FromScene] public float Dilation { get => style.FaceDilation; set => style = style with { FaceDilation = value }; }

    [FromScene] public Color OutlineColor { get => style.Outline; set => style = style with { Outline = value }; }

    [FromScene] public float OutlineWidth { get => style.OutlineWidth; set => style = style with { OutlineWidth = value }; }

    [FromScene] public float OutlineSoftness { get => style.OutlineSoftness; set => style = style with { OutlineSoftness = value }; }

    [FromScene] public Color UnderlayColor { get => style.Underlay; set => style = style with { Underlay = value }; }

    [FromScene] public Vector2 UnderlayOffset { get => style.UnderlayOffset; set => style = style with { UnderlayOffset = value }; }

    [FromScene] public float UnderlayDilation { get => style.UnderlayDilation; set => style = style with { UnderlayDilation = value }; }

    [FromScene] public float UnderlaySoftness { get => style.UnderlaySoftness; set => style = style with { UnderlaySoftness = value }; }

    /// <summary>The computed positions of the characters, with their number, lines and font size.</summary>
    public TextLayout Layout
    {
        get
        {
            Prepare();
            return layout;
        }
    }

    /// <summary>
    /// Colour and style with which the text is drawn. Subclasses can replace them temporarily, for example while the text is on a disabled button.
    /// </summary>
    protected virtual (Color Color, TextStyle Style) Look => (Color, style);

    public float PreferredWidth => Layout.PreferredSize.X;

    public float PreferredHeight => Wraps && Transform.Size.X > 0 ? Layout.HeightWithin(Transform.Size.X) : Layout.PreferredSize.Y;

    float IEditableText.WidthUpTo(int index)
    {
        // A character beyond 16 bits takes two places in the string (a surrogate pair), but counts as one in the layout.
        var count = index;
        for (var i = 1; i < index; i++)
            if (char.IsSurrogatePair(Text[i - 1], Text[i])) count--;
        return Layout.WidthOf(count);
    }

    bool IEditableText.CanShow(int codePoint)
    {
        Prepare();
        return codePoint <= char.MaxValue && layout.Font[Weight].Has((char)codePoint);
    }

    protected internal override void Draw(Painter painter)
    {
        if (Text.Length == 0 || VisibleCount <= 0) return;
        Prepare();
        var (color, style) = Look;
        // The alpha of the text's colour fades the whole text, including its outline. So it is passed separately, and the letters' own colour stays
        // opaque.
        var face = color * Tint;
        painter.Batch.Draw(layout, style with { Face = face.WithAlpha(1) }, painter.ToClip, painter.Alpha * face.A, VisibleCount);
    }

    private void Prepare()
    {
        layout.Font ??= Game.Display.UsualFont = Game.Assets.Load<Font>(UsualFont);
        layout.Box = Transform.Rect;
    }

    private void Change<T>(T value, T present, Action<TextLayout, T> set)
    {
        if (EqualityComparer<T>.Default.Equals(value, present)) return;
        set(layout, value);
        Game.Layout.Changed(this);
    }
}
