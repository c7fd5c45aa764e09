namespace Tivane.Engine;

public enum FitMode
{
    /// <summary>Leaves the object's width or height as it is.</summary>
    None,
    Min,
    Preferred,
}

/// <summary>Sets its object's width and height to those of its content: a text, a picture or a layout group.</summary>
public sealed class ContentFitter : SizeFitter
{
    [FromScene] public FitMode Horizontal { get; set => Set(ref field, value); }

    [FromScene] public FitMode Vertical { get; set => Set(ref field, value); }

    protected internal override void Fit(int axis)
    {
        var mode = axis == 0 ? Horizontal : Vertical;
        if (mode == FitMode.None) return;
        var wanted = LayoutSize.Of(Object, axis);
        SetLength(axis, mode == FitMode.Min ? wanted.Min : wanted.Preferred);
    }
}
