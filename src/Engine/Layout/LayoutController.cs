namespace Tivane.Engine;

/// <summary>
/// Base of the layout components: groups, which place their object's children, and fitters, which set the size of their own object.
/// </summary>
public abstract class LayoutController : Component
{
    protected override void OnEnable()
    {
        if (Object.Layout is null) Game.Layout.Add(Object.Layout = new(Object));
        Object.Layout.Add(this);
        Game.Layout.Changed(this);
    }

    protected override void OnDisable()
    {
        if (Object.Layout is not { } node) return;
        Game.Layout.Changed(this);
        node.Remove(this);
        if (!node.IsEmpty) return;
        Game.Layout.Remove(node);
        Object.Layout = null;
    }

    /// <summary>Sets the backing field of a property, and schedules a new layout if the value has changed.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Game.Layout.Changed(this);
    }
}
