namespace QIR.CORVANTE;

/// <summary>An object whose drawing order is set by <see cref="SortingService"/>.</summary>
public interface ISortableObject
{
    Transform Transform { get; }
    int SortingLayerId { get; set; }
    string SortingLayerName { get; set; }
    int SortingOrder { get; set; }
}
