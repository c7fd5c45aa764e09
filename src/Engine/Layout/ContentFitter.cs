namespace Tivane.Engine;

public enum FitMode
{
    /// <summary>The object keeps its own length.</summary>
    None,
    Min,
    Preferred,
}

/// <summary>Makes its object as large as its text, its picture or its group.</summary>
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
