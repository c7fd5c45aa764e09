using System.Numerics;

namespace Tivane.Engine;

public enum AspectMode
{
    /// <summary>The height follows the width.</summary>
    Height,

    /// <summary>The width follows the height.</summary>
    Width,

    /// <summary>As large as the parent has room for.</summary>
    Inside,

    /// <summary>As small as covers the parent.</summary>
    Cover,
}

/// <summary>Keeps its object's width and height in proportion.</summary>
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
        // Stretched, its size changes with the parent's, which is how a change of that is noticed.
        Transform.Stretch();
        var parent = Transform.Size;
        var isWide = parent.X > parent.Y * Ratio;
        Transform.Size = isWide == (Mode == AspectMode.Inside) ? new(parent.Y * Ratio, parent.Y) : new(parent.X, parent.X / Ratio);
    }
}
