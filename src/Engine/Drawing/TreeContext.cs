namespace Tivane.Engine;

/// <summary>
/// Values that an object gets from the canvases, groups and masks above it. The <see cref="DrawList"/> collects them while it goes through the scene
/// tree.
/// </summary>
internal struct TreeContext
{
    /// <summary>The context of a scene's root objects.</summary>
    public static readonly TreeContext World = new() { Canvas = -1 };

    /// <summary>
    /// The transform whose distance from the camera sorts the objects here if they have equal drawing orders: that of the topmost canvas or sorting
    /// group above them. Null if there is none.
    /// </summary>
    public Transform? SortTransform;

    /// <summary>This and the next two have the same meaning as in <see cref="DrawItem"/>.</summary>
    public int Canvas;
    public int Group;
    public int Mask;

    /// <summary>Drawing order of the graphics at this place in the scene tree: that of the nearest canvas above them.</summary>
    public long Order;

    /// <summary>Whether the objects here are on a canvas. Then <see cref="Order"/> is the lowest drawing order that they can have.</summary>
    public bool IsOnCanvas;

    public readonly long OrderOf(ISorted sorted)
    {
        var own = SortingLayers.KeyOf(sorted);
        return IsOnCanvas ? Math.Max(Order, own) : own;
    }

    /// <summary>
    /// Returns the context for the objects in a sorting group. Their drawing orders are compared only with each other, so they start from 0 again.
    /// </summary>
    public readonly TreeContext InGroup(Transform group) => this with { SortTransform = SortTransform ?? group, Order = 0, IsOnCanvas = false };
}
