namespace Tivane.Engine;

/// <summary>
/// Draws everything below as one item, so that no neighbouring object can come between the parts of a figure. Drawing orders below are compared only
/// within the group.
/// </summary>
public sealed class SortingGroup : Component, ISorted
{
    public int SortingLayer { get; set => SetAndRedraw(ref field, value); }

    [FromScene] public string SortingLayerName { get => SortingLayers.NameOf(SortingLayer); set => SortingLayer = SortingLayers.Of(value); }

    [FromScene] public int Order { get; set => SetAndRedraw(ref field, value); }

    // The order of drawing is cached, and has to be computed again.
    protected override void OnEnable() => Object.Scene.MarkChanged();

    protected override void OnDisable() => Object.Scene.MarkChanged();
}
