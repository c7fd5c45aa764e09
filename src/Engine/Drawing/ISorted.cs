namespace Tivane.Engine;

/// <summary>A component with a drawing order: a canvas, a renderer or a sorting group.</summary>
public interface ISorted
{
    /// <summary>
    /// Number of the <see cref="SortingLayers">sorting layer</see>. Components are sorted by this number first, and only then by <see cref="Order"/>.
    /// </summary>
    int SortingLayer { get; set; }

    string SortingLayerName { get; set; }

    /// <summary>
    /// Drawing order within a sorting layer: higher numbers are drawn on top. Objects on a canvas are never drawn below the canvas, even with a lower
    /// order.
    /// </summary>
    int Order { get; set; }
}
