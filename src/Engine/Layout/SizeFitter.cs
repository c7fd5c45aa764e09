namespace Tivane.Engine;

/// <summary>Gives its own object a size.</summary>
public abstract class SizeFitter : LayoutController
{
    /// <summary>Sets the width (0) or the height (1). Widths of everything are known when heights are asked for.</summary>
    protected internal abstract void Fit(int axis);

    protected void SetLength(int axis, float length)
    {
        var size = Transform.Size;
        size[axis] = length;
        Transform.Size = size;
    }
}
