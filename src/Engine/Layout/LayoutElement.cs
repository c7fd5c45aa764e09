namespace Tivane.Engine;

/// <summary>
/// Overrides the minimum, preferred and flexible sizes that layout groups and fitters read from its object. A size that is null is not overridden.
/// </summary>
public sealed class LayoutElement : Component
{
    [FromScene] public float? MinWidth { get; set => Set(ref field, value); }

    [FromScene] public float? MinHeight { get; set => Set(ref field, value); }

    [FromScene] public float? PreferredWidth { get; set => Set(ref field, value); }

    [FromScene] public float? PreferredHeight { get; set => Set(ref field, value); }

    /// <summary>
    /// Weight by which the object shares the width left over in its layout group: an object with 2 gets twice as much as one with 1.
    /// </summary>
    [FromScene] public float? FlexibleWidth { get; set => Set(ref field, value); }

    [FromScene] public float? FlexibleHeight { get; set => Set(ref field, value); }

    /// <summary>Whether the layout group of the parent skips this object: neither moves it nor reserves space for it.</summary>
    [FromScene] public bool IgnoreLayout { get; set => Set(ref field, value); }

    protected override void OnEnable() => Game.Layout.Changed(this);

    protected override void OnDisable() => Game.Layout.Changed(this);

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Game.Layout.Changed(this);
    }
}
