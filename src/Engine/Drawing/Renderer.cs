namespace Tivane.Engine;

/// <summary>
/// Base of components that draw something at their object's position, such as a sprite or particles. The size of the object's rectangle mostly has no
/// effect.
/// </summary>
public abstract class Renderer : Drawable, ISorted
{
    /// <summary>Multiplies the colours of what is drawn.</summary>
    [FromScene] public Color Color { get; set; } = Color.White;

    /// <summary>Shader and blend mode; null draws the picture unchanged.</summary>
    [FromScene] public Material? Material { get; set; }

    public int SortingLayer { get; set => SetAndRedraw(ref field, value); }

    [FromScene] public string SortingLayerName { get => SortingLayers.NameOf(SortingLayer); set => SortingLayer = SortingLayers.Of(value); }

    [FromScene] public int Order { get; set => SetAndRedraw(ref field, value); }
}
