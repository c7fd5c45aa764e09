using System.Numerics;

namespace Tivane.Engine;

public enum AspectMode
{
    /// <summary>Computes the height from the width.</summary>
    Height,

    /// <summary>Computes the width from the height.</summary>
    Width,

    /// <summary>The largest size that fits inside the parent.</summary>
    Inside,

    /// <summary>The smallest size that covers the whole parent.</summary>
    Cover,
}

/// <summary>Keeps its object's width and height in a fixed ratio.</summary>
public sealed class AspectKeeper : SizeFitter
{
    [FromScene] public AspectMode Mode { get; set => Set(ref field, value); }

    /// <summary>Width divided by height.</summary>
    [FromScene] public float Ratio { get; set => Set(ref field, value); } = 1;

    protected internal override void Fit(int axis)
    {
        if (Mode is AspectMode.Inside or AspectMode.Cover) FitParent();
        else if (Mode == AspectMode.Width && axis == 0) SetLength(0, Transform.Size.Y * Ratio);
        else if (Mode == AspectMode.Height && axis == 1) SetLength(1, Transform.Size.X / Ratio);
    }

    private void FitParent()
    {
        // With stretched anchors the object's size changes whenever the parent's does, and that triggers a new layout. The size itself is set below.
        Transform.Stretch();
        var parent = Transform.Size;
        var isWide = parent.X > parent.Y * Ratio;
        Transform.Size = isWide == (Mode == AspectMode.Inside) ? new(parent.Y * Ratio, parent.Y) : new(parent.X, parent.X / Ratio);
    }
}
