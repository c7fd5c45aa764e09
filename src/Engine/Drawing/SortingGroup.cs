namespace Tivane.Engine;

/// <summary>
/// Everything below is drawn as one item, so that a figure of many parts never mixes with what stands beside it. Orders below count only among themselves.
/// </summary>
public sealed class SortingGroup : Component, ISorted
{
    public int SortingLayer { get; set => Redraw(ref field, value); }

    [FromScene] public string SortingLayerName { get => SortingLayers.NameOf(SortingLayer); set => SortingLayer = SortingLayers.Of(value); }

    [FromScene] public int Order { get; set => Redraw(ref field, value); }

    protected override void OnEnable() => Object.Scene.Touch();

    protected override void OnDisable() => Object.Scene.Touch();
}
