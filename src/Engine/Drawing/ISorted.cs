namespace Tivane.Engine;

/// <summary>What is placed among others by number: canvases, renderers and sorting groups.</summary>
public interface ISorted
{
    /// <summary>The number of its <see cref="SortingLayers">sorting layer</see>.</summary>
    int SortingLayer { get; set; }

    string SortingLayerName { get; set; }

    /// <summary>Within a sorting layer, higher numbers lie over lower ones. Nothing on a canvas lies lower than the canvas itself.</summary>
    int Order { get; set; }
}
