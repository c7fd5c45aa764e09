namespace Tivane.Engine;

/// <summary>Something drawn at its object's place in the world, whatever rectangle that has.</summary>
public abstract class Renderer : Drawable, ISorted
{
    /// <summary>Multiplies what is drawn.</summary>
    [FromScene] public Color Color { get; set; } = Color.White;

    /// <summary>Another way of drawing than showing the picture as it is.</summary>
    [FromScene] public Material? Material { get; set; }

    public int SortingLayer { get; set => Redraw(ref field, value); }

    [FromScene] public string SortingLayerName { get => SortingLayers.NameOf(SortingLayer); set => SortingLayer = SortingLayers.Of(value); }

    [FromScene] public int Order { get; set => Redraw(ref field, value); }
}
