namespace Tivane.Engine;

/// <summary>An object as files describe it, those of templates merged with what their instances change.</summary>
internal sealed class ObjectNode(string name)
{
    public string Name { get; set; } = name;

    public bool IsActive { get; set; } = true;

    /// <summary>None for that of the parent.</summary>
    public string? Layer { get; set; }

    public Placement Placement { get; } = new();

    public List<ComponentNode> Components { get; } = [];

    public ObjectNode? Parent { get; private set; }

    public List<ObjectNode> Children { get; } = [];

    /// <summary>Its template could not be read.</summary>
    public bool IsMissing { get; set; }

    /// <summary>The class of one of its components could not be found.</summary>
    public bool LacksComponent { get; set; }

    /// <summary>What refers to its components is not judged then, so that one mistake is reported once.</summary>
    public bool IsUncertain => IsMissing || LacksComponent;

    /// <summary>Its place in the finished tree, parents before children.</summary>
    public int Index { get; set; }

    public void Add(ObjectNode child)
    {
        child.Parent = this;
        Children.Add(child);
    }

    /// <summary>
    /// Adds a component after those that it requires, unless the object has so many of this class already. One of a derived class counts too:
    /// what is written for a <c>Button</c> goes to the game's own kind of button, where a template has that.
    /// </summary>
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

    /// <summary>All objects below of a path such as "Frame/Title". Steps between may be left out where the names suffice.</summary>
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
