namespace Tivane.Engine;

/// <summary>
/// The components with one kind of update, sorted by their update order and then by the time of their activation. Components that are added while the
/// list is running are first updated in the next run; removed ones are skipped immediately.
/// </summary>
internal sealed class UpdateList<T>(Action<T> update) where T : class
{
    private readonly List<(T? Component, int Order)> entries = [];
    private readonly List<(T Component, int Order)> joining = [];
    private readonly Dictionary<Type, int> orders = [];

    /// <summary>The last exception's message, for components whose last update failed.</summary>
    private readonly Dictionary<T, string> failures = [];
    private bool hasGaps;

    public void Add(Component component)
    {
        if (component is not T member) return;
        if (!orders.TryGetValue(component.GetType(), out var order)) orders[component.GetType()] = order = Components.OrderOf(component.GetType());
        joining.Add((member, order));
    }

    public void Remove(Component component)
    {
        if (component is not T member) return;
        failures.Remove(member);
        for (var i = joining.Count - 1; i >= 0; i--)
        {
            if (!ReferenceEquals(joining[i].Component, member)) continue;
            joining.RemoveAt(i);
            return;
        }
        for (var i = entries.Count - 1; i >= 0; i--)
        {
            if (!ReferenceEquals(entries[i].Component, member)) continue;
            entries[i] = (null, entries[i].Order);
            hasGaps = true;
            return;
        }
    }

    public void Run()
    {
        if (hasGaps) entries.RemoveAll(static entry => entry.Component is null);
        hasGaps = false;
        foreach (var entry in joining) entries.Insert(EndOf(entry.Order), entry);
        joining.Clear();
        for (var i = 0; i < entries.Count; i++)
            if (entries[i].Component is { } component) Run(component);
    }

    /// <summary>
    /// Updates a component. After an exception the component is still updated in the next frame, but while the same exception repeats, it is logged
    /// only once.
    /// </summary>
    private void Run(T component)
    {
        try
        {
            update(component);
            if (failures.Count > 0) failures.Remove(component);
        }
        catch (Exception exception)
        {
            if (failures.GetValueOrDefault(component) == exception.Message) return;
            failures[component] = exception.Message;
            Game.Log.Exception(exception, $"in {component}");
        }
    }

    private int EndOf(int order)
    {
        var index = entries.Count;
        while (index > 0 && entries[index - 1].Order > order) index--;
        return index;
    }
}
