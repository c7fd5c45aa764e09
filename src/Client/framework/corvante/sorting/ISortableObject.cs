namespace QIR.CORVANTE;

/// <summary>Something whose place in the order of drawing the <see cref="SortingService"/> decides.</summary>
public interface ISortableObject
{
    Transform Transform { get; }
    int SortingLayerId { get; set; }
    string SortingLayerName { get; set; }
    int SortingOrder { get; set; }
}
