namespace QIR.CORVANTE;

/// <summary>Gives what is drawn on its object a number that follows the open scenes and their trees.</summary>
public abstract class SortableObject : Component, ISortableObject
{
    public int SortingLayerId { get => Sorted.SortingLayer; set => Sorted.SortingLayer = value; }

    public string SortingLayerName { get => Sorted.SortingLayerName; set => Sorted.SortingLayerName = value; }

    public int SortingOrder { get => Sorted.Order; set => Sorted.Order = value; }

    /// <summary>The component that is placed among the others.</summary>
    protected abstract ISorted Sorted { get; }

    protected T Find<T>() where T : class, ISorted => Get<T>() ?? throw new InvalidOperationException($"{this} needs a {typeof(T).Name} on the same object.");

    protected override void OnStart() => SortingService.RegisterTarget(this);

    protected override void OnParentChanged() => SortingService.RegisterTarget(this);

    protected override void OnDestroy() => SortingService.UnregisterTarget(this);
}
