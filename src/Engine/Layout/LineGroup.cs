namespace Tivane.Engine;

/// <summary>Places children in a single row or column.</summary>
public abstract class LineGroup(int mainAxis) : LayoutGroup
{
    /// <summary>Gap between neighbouring children; with a negative value they overlap.</summary>
    [FromScene] public float Spacing { get; set => Set(ref field, value); }

    /// <summary>
    /// Whether the group sets its children's widths: the preferred one, or less if the group is too narrow. Otherwise they keep their own widths.
    /// </summary>
    [FromScene] public bool ControlWidth { get; set => Set(ref field, value); }

    [FromScene] public bool ControlHeight { get; set => Set(ref field, value); }

    /// <summary>
    /// Whether the children fill the group's whole width: together in a row, each one in a column. Children that keep their own widths are spaced out
    /// instead of stretched.
    /// </summary>
    [FromScene] public bool ExpandWidth { get; set => Set(ref field, value); }

    [FromScene] public bool ExpandHeight { get; set => Set(ref field, value); }

    internal override LayoutSize MeasureItems(int axis)
    {
        var (min, preferred, flexible) = (0f, 0f, 0f);
        foreach (var item in Items)
        {
            var size = SizeOf(item, axis);
            if (axis == mainAxis) (min, preferred, flexible) = (min + size.Min, preferred + size.Preferred, flexible + size.Flexible);
            else (min, preferred, flexible) = (MathF.Max(min, size.Min), MathF.Max(preferred, size.Preferred), MathF.Max(flexible, size.Flexible));
        }
        var extra = PaddingOf(axis) + (axis == mainAxis ? Spacing * Math.Max(0, Items.Count - 1) : 0);
        return new(min + extra, preferred + extra, flexible);
    }

    protected internal override void Arrange(int axis)
    {
        if (axis == mainAxis) ArrangeAlong(axis);
        else
            foreach (var item in Items) ArrangeAcross(item, axis);
    }

    private void ArrangeAlong(int axis)
    {
        var (min, preferred, flexible) = Wanted(axis);
        var available = Transform.Size[axis];
        var left = MathF.Max(0, available - preferred);
        // If the children don't fit, all of them shrink by the same fraction of the difference between their preferred and minimum lengths.
        var fullness = preferred > min ? Math.Clamp((available - min) / (preferred - min), 0, 1) : 1;
        var at = PaddingBefore(axis) + (flexible > 0 ? 0 : left * Align.ShareBefore(axis));
        foreach (var item in Items)
        {
            var size = SizeOf(item, axis);
            var length = size.Min + (size.Preferred - size.Min) * fullness + (flexible > 0 ? left * size.Flexible / flexible : 0);
            PlaceIn(item, axis, at, length);
            at += length + Spacing;
        }
    }

    private void ArrangeAcross(SceneObject item, int axis)
    {
        var available = Transform.Size[axis] - PaddingOf(axis);
        var size = SizeOf(item, axis);
        var length = size.Flexible > 0 ? MathF.Max(size.Min, available) : MathF.Max(size.Min, MathF.Min(size.Preferred, available));
        PlaceIn(item, axis, PaddingBefore(axis) + (available - length) * Align.ShareBefore(axis), length);
    }

    private void PlaceIn(SceneObject item, int axis, float start, float length)
    {
        if (Controls(axis)) Place(item, axis, start, length);
        else Place(item, axis, start + (length - item.Transform.Size[axis]) * Align.ShareBefore(axis));
    }

    private LayoutSize SizeOf(SceneObject item, int axis)
    {
        var own = item.Transform.Size[axis];
        var size = Controls(axis) ? LayoutSize.Of(item, axis) : new(own, own, 0);
        var expands = axis == 0 ? ExpandWidth : ExpandHeight;
        return expands ? size with { Flexible = MathF.Max(1, size.Flexible) } : size;
    }

    private bool Controls(int axis) => axis == 0 ? ControlWidth : ControlHeight;
}
