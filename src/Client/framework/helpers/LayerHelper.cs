namespace Tivane;

public static class LayerHelper
{
    /// <summary>Moves an object and everything below it to a layer.</summary>
    public static void SetLayerChild(Transform t, int layer)
    {
        t.Object.Layer = layer;
        foreach (var child in t.Object.Children) SetLayerChild(child.Transform, layer);
    }
}
