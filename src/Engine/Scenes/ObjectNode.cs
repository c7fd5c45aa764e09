namespace Tivane.Engine;

/// <summary>
/// An object as described by scene and template files. For an instance of a template, the template's values are already merged with the instance's
/// changes.
/// </summary>
internal sealed class ObjectNode(string name)
{
    public string Name { get; set; } = name;

    public bool IsActive { get; set; } = true;

    /// <summary>Null: the object is on its parent's layer.</summary>
    public string? Layer { get; set; }

    public Placement Placement { get; } = new();

    public List<ComponentNode> Components { get; } = [];

    public ObjectNode? Parent { get; private set; }

    public List<ObjectNode> Children { get; } = [];

    /// <summary>Whether this object is a placeholder for a template that could not be read.</summary>
    public bool IsMissing { get; set; }

    /// <summary>Whether the object has a component whose class was not found.</summary>
    public bool LacksComponent { get; set; }

    /// <summary>
    /// Whether a part of the object could not be read. References to its components are then not checked, so that one mistake isn't reported twice.
    /// </summary>
    public bool IsUncertain => IsMissing || LacksComponent;

    /// <summary>Index of the object in <see cref="BuiltTree.Objects"/>. Parents come before their children.</summary>
    public int Index { get; set; }

    public void Add(ObjectNode child)
    {
        child.Parent = this;
        Children.Add(child);
    }

    /// <summary>
    /// Returns the object's component of this class, or adds it together with the components that it requires. A component of a derived class is
    /// returned too: <c>&lt;Button&gt;</c> in a file changes the <c>StandardButton</c> that a template has.
    /// </summary>
    /// <param name="number">
    /// Zero-based index among the object's components of exactly this class. The number after the last of these stands for the first component of a
    /// derived class.
    /// </param>
    public ComponentNode ComponentOf(SceneClass type, int number)
    {
        foreach (var component in Components)
            if (component.Class == type && number-- == 0) return component;
        if (number == 0 && Components.Find(component => component.Class.Type.IsSubclassOf(type.Type)) is { } derived) return derived;
        foreach (var required in type.Required)
            if (!Components.Exists(component => required.IsAssignableFrom(component.Class.Type))) ComponentOf(SceneClass.Of(required), 0);
        var added = new ComponentNode(type);
        Components.Add(added);
        return added;
    }

    /// <summary>
    /// Returns the objects below this one that match a path such as "Frame/Title". The path may leave out objects in between: if no direct child has
    /// the next name of the path, all objects further below are searched.
    /// </summary>
    public List<ObjectNode> Find(string path)
    {
        List<ObjectNode> found = [this];
        foreach (var name in path.Split('/'))
        {
            var next = new List<ObjectNode>();
            foreach (var node in found)
            {
                next.AddRange(node.Children.Where(child => child.Name == name));
                if (next.Count == 0) next.AddRange(node.Below().Where(below => below.Name == name));
            }
            found = next;
        }
        return found;
    }

    public IEnumerable<ObjectNode> Below()
    {
        foreach (var child in Children)
        {
            yield return child;
            foreach (var below in child.Below()) yield return below;
        }
    }
}
