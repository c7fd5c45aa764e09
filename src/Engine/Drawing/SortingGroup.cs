namespace Tivane.Engine;

/// <summary>Everything below is drawn as one item, so that a figure of many parts never mixes with what stands beside it. Orders below count only among themselves.</summary>
public sealed class SortingGroup : Component, ISorted
{
    public int SortingLayer
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Object?.Scene.Touch();
        }
    }

    [FromScene] public string SortingLayerName { get => SortingLayers.NameOf(SortingLayer); set => SortingLayer = SortingLayers.Of(value); }

    [FromScene]
    public int Order
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Object?.Scene.Touch();
        }
    }

    protected override void OnEnable() => Object.Scene.Touch();

    protected override void OnDisable() => Object.Scene.Touch();
}
