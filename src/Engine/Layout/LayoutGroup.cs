using System.Numerics;

namespace Tivane.Engine;

/// <summary>Places the active children of its object in their order.</summary>
public abstract class LayoutGroup : LayoutController
{
    private static readonly Vector2 topLeft = new(0, 1);

    private LayoutSize width;
    private LayoutSize height;

    /// <summary>Margins: left, bottom, right, top.</summary>
    [FromScene] public Vector4 Padding { get; set => Set(ref field, value); }

    /// <summary>Where the children lie when there is more room than they take.</summary>
    [FromScene] public Align Align { get; set => Set(ref field, value); } = Align.Top | Align.Left;

    /// <summary>The last child comes first.</summary>
    [FromScene] public bool Reverse { get; set => Set(ref field, value); }

    /// <summary>The children that take part, in the order in which they are placed.</summary>
    protected List<SceneObject> Items { get; } = [];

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

    /// <summary>Left to themselves, children have the sizes again that they give themselves.</summary>
    protected override void OnDisable()
    {
        base.OnDisable();
        for (var i = 0; i < Object.Children.Count; i++) Object.Children[i].Layout?.Mark();
    }

    /// <summary>Places the items along one axis, by <see cref="Place"/>.</summary>
    protected internal abstract void Arrange(int axis);

    protected float PaddingBefore(int axis) => axis == 0 ? Padding.X : Padding.W;

    protected float PaddingOf(int axis) => axis == 0 ? Padding.X + Padding.Z : Padding.Y + Padding.W;

    /// <summary>Puts a child at a distance from the left or upper side.</summary>
    /// <param name="item">The child.</param>
    /// <param name="axis">0 along the width, 1 along the height.</param>
    /// <param name="start">From that side to the child's own.</param>
    /// <param name="length">The length that it gets, unless it keeps its own.</param>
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
