namespace QIR.CORVANTE;

/// <summary>Lets <see cref="SortingService"/> set the drawing order of the canvas, renderer or particle system on the same object.</summary>
public abstract class SortableObject : Component, ISortableObject
{
    public int SortingLayerId { get => Sorted.SortingLayer; set => Sorted.SortingLayer = value; }

    public string SortingLayerName { get => Sorted.SortingLayerName; set => Sorted.SortingLayerName = value; }

    public int SortingOrder { get => Sorted.Order; set => Sorted.Order = value; }

    /// <summary>The component on this object whose drawing order is set.</summary>
    protected abstract ISorted Sorted { get; }

    protected T Find<T>() where T : class, ISorted => Get<T>() ?? throw new InvalidOperationException($"{this} needs a {typeof(T).Name} on the same object.");

    protected override void OnStart() => SortingService.RegisterTarget(this);

    protected override void OnParentChanged() => SortingService.RegisterTarget(this);

    protected override void OnDestroy() => SortingService.UnregisterTarget(this);
}
