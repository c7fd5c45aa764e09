using System.Collections;
using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Shows the text of a text field in its label, positions the bars for caret, selection and composed text, and scrolls the label so that the caret is
/// visible.
/// </summary>
internal sealed class TextFieldLook(TextField owner)
{
    private const double BlinkSeconds = 0.5;

    /// <summary>
    /// Where the label is while its text isn't scrolled: the x of its <see cref="Transform.Position"/>, which is relative to its anchors and so stays
    /// valid if the field changes its size. Null until the label is first shown.
    /// </summary>
    private float? unscrolledX;
    private Step? blinking;

    public Rect CaretOnScreen
    {
        get
        {
            var bar = owner.Caret ?? owner.Transform;
            var (a, b) = (Game.Display.ToScreen(bar, bar.Rect.Min), Game.Display.ToScreen(bar, bar.Rect.Max));
            return Rect.Between(Vector2.Min(a, b), Vector2.Max(a, b));
        }
    }

    /// <param name="text">The text to show, including what an input method is composing.</param>
    /// <param name="caret">Position of the caret in this text.</param>
    /// <param name="composed">The part of the text that an input method is still composing.</param>
    public void Show(string text, int caret, Range selection, Range composed)
    {
        if (owner.Mark is { } mark) mark.Active = owner.IsEditing;
        if (owner.Placeholder is { } placeholder) placeholder.Enabled = text.Length == 0;
        if (owner.Label is not { } label) return;
        if (label.Text != text) label.Text = text;
        Span(owner.Selection, selection, text.Length);
        Span(owner.Underline, composed, text.Length);
        KeepInSight(owner.IsEditing ? label.WidthUpTo(caret) : 0, label.WidthUpTo(text.Length));
        if (owner.Caret is not { } bar) return;
        Place(bar, label.WidthUpTo(caret));
        blinking?.Stop();
        bar.Object.Active = owner.IsEditing;
        blinking = owner.IsEditing ? owner.StartStep(Blink(bar.Object)) : null;
    }

    /// <summary>Returns the caret position nearest to a pointer.</summary>
    public int PlaceUnder(PointerEvent pointer)
    {
        if (owner.Label is not Component label || pointer.PositionOn(label) is not { } point) return 0;
        var (wanted, text) = (point.X - label.Transform.Rect.X, owner.Label);
        var place = 0;
        while (place < text.Text.Length && (text.WidthUpTo(place) + text.WidthUpTo(place + 1)) / 2 < wanted) place++;
        return place;
    }

    /// <summary>Scrolls the label so that the caret is visible.</summary>
    /// <param name="caret">Distance of the caret from the beginning of the text.</param>
    /// <param name="end">Width of the whole text.</param>
    private void KeepInSight(float caret, float end)
    {
        if (owner.Label is not Component { Transform: var line }) return;
        var (unscrolled, visibleWidth) = (unscrolledX ??= line.Position.X, line.Size.X);
        // If the text has become shorter, scrolls back so that there is no gap at its end.
        var scrolled = Math.Clamp(unscrolled - line.Position.X, 0, MathF.Max(0, end - visibleWidth));
        scrolled = Math.Clamp(scrolled, MathF.Max(0, caret - visibleWidth), MathF.Max(0, caret));
        line.Position = line.Position with { X = unscrolled - scrolled };
    }

    private void Span(Transform? bar, Range range, int length)
    {
        if (bar is null) return;
        var (start, count) = range.GetOffsetAndLength(length);
        bar.Object.Active = count > 0;
        var (from, to) = (owner.Label!.WidthUpTo(start), owner.Label.WidthUpTo(start + count));
        bar.Size = bar.Size with { X = to - from };
        Place(bar, from);
    }

    /// <summary>Places the left edge of a bar at a distance from the beginning of the text.</summary>
    private static void Place(Transform bar, float distance)
    {
        var text = bar.Object.Parent!.Transform.Rect;
        bar.LocalPosition = bar.LocalPosition with { X = text.X + distance - bar.Rect.X };
    }

    private static IEnumerator Blink(SceneObject caret)
    {
        while (true)
        {
            yield return Wait.RealSeconds(BlinkSeconds);
            caret.Active = !caret.Active;
        }
    }
}
