using System.Numerics;

namespace Tivane.Engine;

/// <summary>Base of the groups that place the active children of their object, in the order of these children.</summary>
public abstract class LayoutGroup : LayoutController
{
    private static readonly Vector2 topLeft = new(0, 1);

    private LayoutSize width;
    private LayoutSize height;

    /// <summary>Space between the group's edges and its children: X left, Y bottom, Z right, W top.</summary>
    [FromScene] public Vector4 Padding { get; set => Set(ref field, value); }

    /// <summary>Where the children lie when the group is larger than they need.</summary>
    [FromScene] public Align Align { get; set => Set(ref field, value); } = Align.Top | Align.Left;

    /// <summary>Whether the children are placed in reverse order, the last one first.</summary>
    [FromScene] public bool Reverse { get; set => Set(ref field, value); }

    /// <summary>The children that the group places, in the order in which they are placed.</summary>
    protected List<SceneObject> Items { get; } = [];

    /// <summary>Returns the size that the group needs for its children, as <see cref="Measure"/> has computed it.</summary>
    internal LayoutSize Wanted(int axis) => axis == 0 ? width : height;

    internal void Measure(int axis)
    {
        if (axis == 0)
        {
            CollectItems();
            width = MeasureItems(0);
        }
        else height = MeasureItems(1);
    }

    internal abstract LayoutSize MeasureItems(int axis);

    /// <summary>Schedules a new layout of the children: without the group, their own fitters decide their sizes again.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        for (var i = 0; i < Object.Children.Count; i++) Object.Children[i].Layout?.Mark();
    }

    /// <summary>Places the items along one axis (0 = horizontal, 1 = vertical) with <see cref="Place"/>.</summary>
    protected internal abstract void Arrange(int axis);

    protected float PaddingBefore(int axis) => axis == 0 ? Padding.X : Padding.W;

    protected float PaddingOf(int axis) => axis == 0 ? Padding.X + Padding.Z : Padding.Y + Padding.W;

    /// <summary>Moves a child along one axis to a distance from the group's left or upper edge, and sets its length if one is given.</summary>
    /// <param name="axis">0 = horizontal, 1 = vertical.</param>
    /// <param name="start">Distance from the group's left or upper edge to the same edge of the child.</param>
    /// <param name="length">The child's new width or height; null keeps the present one.</param>
    protected static void Place(SceneObject item, int axis, float start, float? length = null)
    {
        var transform = item.Transform;
        var size = transform.Size;
        var before = size[axis];
        if (length is { } given) size[axis] = given;
        (transform.AnchorMin, transform.AnchorMax) = (topLeft, topLeft);
        transform.Size = size;
        if (size[axis] != before) item.Layout?.OnResizedByGroup();
        var position = transform.Position;
        if (axis == 0) position.X = start + size.X * transform.Pivot.X;
        else position.Y = -start - size.Y * (1 - transform.Pivot.Y);
        transform.Position = position;
    }

    private void CollectItems()
    {
        Items.Clear();
        for (var i = 0; i < Object.Children.Count; i++)
            if (Object.Children[i] is { IsActive: true } child && child.Get<LayoutElement>() is not { IsActive: true, IgnoreLayout: true }) Items.Add(child);
        if (Reverse) Items.Reverse();
    }
}
