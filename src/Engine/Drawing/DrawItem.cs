namespace Tivane.Engine;

/// <summary>A drawable with what the tree above it says about its drawing.</summary>
internal struct DrawItem
{
    public Drawable Drawable;
    public Transform Transform;

    /// <summary>Decides its distance from the camera: its own place, or that of the canvas or group with which it is drawn.</summary>
    public Transform Place;

    public long Order;

    /// <summary>The bit of its layer in the masks of cameras.</summary>
    public int Layer;

    /// <summary>Which of the root canvases it lies on, or -1 for the world.</summary>
    public int Canvas;

    /// <summary>The nearest of the groups above, 0 for none.</summary>
    public int Group;

    /// <summary>The nearest of the masks above, 0 for none.</summary>
    public int Mask;

    /// <summary>Only takes touches, and gives a mask its shape.</summary>
    public bool IsUnseen;
}
