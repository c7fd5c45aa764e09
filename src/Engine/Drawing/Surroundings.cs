namespace Tivane.Engine;

/// <summary>What the walk through a tree has met above an object.</summary>
internal struct Surroundings
{
    public static readonly Surroundings World = new() { Canvas = -1 };

    /// <summary>See <see cref="DrawItem"/> for these.</summary>
    public Transform? Place;
    public int Canvas;
    public int Group;
    public int Mask;

    /// <summary>The order of graphics here.</summary>
    public long Order;

    /// <summary>Whether that is also the lowest order there is here.</summary>
    public bool IsOnCanvas;

    public readonly long OrderOf(ISorted sorted)
    {
        var own = SortingLayers.KeyOf(sorted);
        return IsOnCanvas ? Math.Max(Order, own) : own;
    }

    /// <summary>Inside a sorting group, orders begin anew.</summary>
    public readonly Surroundings InGroup(Transform group) => this with { Place = Place ?? group, Order = 0, IsOnCanvas = false };
}
