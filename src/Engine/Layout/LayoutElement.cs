namespace Tivane.Engine;

/// <summary>Overrides what the groups above and the fitter beside it learn of an object's size.</summary>
public sealed class LayoutElement : Component
{
    [FromScene] public float? MinWidth { get; set => Set(ref field, value); }

    [FromScene] public float? MinHeight { get; set => Set(ref field, value); }

    [FromScene] public float? PreferredWidth { get; set => Set(ref field, value); }

    [FromScene] public float? PreferredHeight { get; set => Set(ref field, value); }

    /// <summary>The share of the room that is left over in its group, compared with its neighbours' shares.</summary>
    [FromScene] public float? FlexibleWidth { get; set => Set(ref field, value); }

    [FromScene] public float? FlexibleHeight { get; set => Set(ref field, value); }

    /// <summary>The group above leaves it where it is, and takes no notice of it.</summary>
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
