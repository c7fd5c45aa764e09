namespace Tivane.Engine;

/// <summary>Base of the components that set the size of their own object.</summary>
public abstract class SizeFitter : LayoutController
{
    /// <summary>Sets the object's width (axis 0) or height (axis 1). All widths in the layout are final before heights are set.</summary>
    protected internal abstract void Fit(int axis);

    protected void SetLength(int axis, float length)
    {
        var size = Transform.Size;
        size[axis] = length;
        Transform.Size = size;
    }
}
