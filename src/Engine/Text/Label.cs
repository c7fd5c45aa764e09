using System.Numerics;

namespace Tivane.Engine;

/// <summary>A text on a canvas, inside its object's rectangle. Colours, outline and the visible count change without a new layout.</summary>
public class Label : Graphic, ILayoutSource, IEditableText
{
    private const string UsualFont = "Tivane/Font/Letters.font";

    private readonly TextLayout layout = new() { Align = Align.Center };
    private TextStyle style;

    [FromScene] public string Text { get => layout.Text; set => Change(value, layout.Text, static (layout, value) => layout.Text = value); }

    [FromScene] public float FontSize { get => layout.Size; set => Change(value, layout.Size, static (layout, value) => layout.Size = value); }

    [FromScene] public FontWeight Weight { get => layout.Weight; set => Change(value, layout.Weight, static (layout, value) => layout.Weight = value); }

    /// <summary>Another font than the game's.</summary>
    [FromScene] public Font? Font { get => layout.Font; set => Change(value, layout.Font, static (layout, value) => layout.Font = value!); }

    /// <summary>The middle unless given.</summary>
    [FromScene] public Align Align { get => layout.Align; set => layout.Align = value; }

    [FromScene] public TextOverflow Overflow { get => layout.Overflow; set => layout.Overflow = value; }

    /// <summary>As small as a shrinking text may become.</summary>
    [FromScene] public float SmallestSize { get => layout.SmallestSize; set => layout.SmallestSize = value; }

    /// <summary>Whether lines end at the rectangle's edge.</summary>
    [FromScene] public bool Wraps { get => layout.Wraps; set => Change(value, layout.Wraps, static (layout, value) => layout.Wraps = value); }

    /// <summary>Between letters, in hundredths of the size.</summary>
    [FromScene] public float LetterSpacing { get => layout.LetterSpacing; set =>
        Change(value, layout.LetterSpacing, static (layout, value) => layout.LetterSpacing = value); }

    /// <summary>As a multiple of the usual.</summary>
    [FromScene] public float LineSpacing { get => layout.LineSpacing; set =>
        Change(value, layout.LineSpacing, static (layout, value) => layout.LineSpacing = value); }

    /// <summary>Whether pairs of letters like AV move together.</summary>
    [FromScene] public bool HasKerning { get => layout.HasKerning; set =>
        Change(value, layout.HasKerning, static (layout, value) => layout.HasKerning = value); }

    /// <summary>Off for what players have written, which is shown as it stands.</summary>
    [FromScene] public bool HasTags { get => layout.HasTags; set => Change(value, layout.HasTags, static (layout, value) => layout.HasTags = value); }

    /// <summary>Only so many characters show, tags not counted.</summary>
    [FromScene] public int VisibleCount { get; set; } = int.MaxValue;

    /// <summary>Lengths of the style are explained at <see cref="TextStyle"/>.</summary>
    [FromScene] public float Dilation { get => style.FaceDilation; set => style = style with { FaceDilation = value }; }

    [FromScene] public Color OutlineColor { get => style.Outline; set => style = style with { Outline = value }; }

    [FromScene] public float OutlineWidth { get => style.OutlineWidth; set => style = style with { OutlineWidth = value }; }

    [FromScene] public float OutlineSoftness { get => style.OutlineSoftness; set => style = style with { OutlineSoftness = value }; }

    [FromScene] public Color UnderlayColor { get => style.Underlay; set => style = style with { Underlay = value }; }

    [FromScene] public Vector2 UnderlayOffset { get => style.UnderlayOffset; set => style = style with { UnderlayOffset = value }; }

    [FromScene] public float UnderlayDilation { get => style.UnderlayDilation; set => style = style with { UnderlayDilation = value }; }

    [FromScene] public float UnderlaySoftness { get => style.UnderlaySoftness; set => style = style with { UnderlaySoftness = value }; }

    /// <summary>How its characters lie: their count, lines and sizes.</summary>
    public TextLayout Layout
    {
        get
        {
            Prepare();
            return layout;
        }
    }

    /// <summary>What is drawn of its colours, which may be others than its own while something is the matter.</summary>
    protected virtual (Color Color, TextStyle Style) Look => (Color, style);

    public float PreferredWidth => Layout.PreferredSize.X;

    public float PreferredHeight => Wraps && Transform.Size.X > 0 ? Layout.HeightWithin(Transform.Size.X) : Layout.PreferredSize.Y;

    float IEditableText.WidthUpTo(int index)
    {
        // Both halves of a sign beyond the usual ones are one character.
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
        // The colour's alpha is that of the whole text: a label that fades takes its outline with it.
        var face = color * Tint;
        painter.Batch.Draw(layout, style with { Face = face.WithAlpha(1) }, painter.ToClip, painter.Alpha * face.A, VisibleCount);
    }

    private void Prepare()
    {
        layout.Font ??= Game.Assets.Load<Font>(UsualFont);
        layout.Box = Transform.Rect;
    }

    private void Change<T>(T value, T present, Action<TextLayout, T> set)
    {
        if (EqualityComparer<T>.Default.Equals(value, present)) return;
        set(layout, value);
        Game.Layout.Changed(this);
    }
}
