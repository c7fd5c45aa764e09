namespace Tivane.Engine;

/// <summary>A component to draw, with the values that it gets from the objects above it in the scene tree.</summary>
internal struct DrawItem
{
    public Drawable Drawable;
    public Transform Transform;

    /// <summary>
    /// The transform whose distance from the camera sorts items with equal <see cref="Order"/>: the component's own, or that of its canvas or sorting
    /// group.
    /// </summary>
    public Transform SortTransform;

    /// <summary>Sorting layer and drawing order, combined by <see cref="SortingLayers.KeyOf"/>.</summary>
    public long Order;

    /// <summary>The object's layer as a bit, to be compared with <see cref="Camera.Mask"/>.</summary>
    public int Layer;

    /// <summary>Index of the root canvas that contains the item; -1 for an object outside of canvases.</summary>
    public int Canvas;

    /// <summary>Index of the nearest canvas group in the <see cref="GroupTree"/>, on the object itself or above it; 0 for none.</summary>
    public int Group;

    /// <summary>Index of the nearest mask above, in the <see cref="MaskTree"/>; 0 for none.</summary>
    public int Mask;

    /// <summary>Whether the component is not drawn: a graphic that only takes touches and gives a mask its shape.</summary>
    public bool IsUnseen;
}
