namespace Tivane.Engine;

/// <summary>A tree of objects that is loaded and unloaded as one; several can be open on top of each other.</summary>
public sealed class Scene
{
    private int shownInFrame;

    internal Scene(string name, string path) => (Name, Path) = (name, path);

    public string Name { get; }

    /// <summary>Where it was loaded from; empty for one made at run time.</summary>
    public string Path { get; }

    /// <summary>True from its activation until it is unloaded.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>
    /// False as long as it is being filled: all in it works, but nobody sees or touches it, and its animators stand at the beginning. Whoever waits
    /// for one of them to end has it shown.
    /// </summary>
    public bool IsShown
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value) shownInFrame = Game.Time.Frame;
            Touch();
        }
    } = true;

    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>Grows with every change of the tree: objects, order, activity, components. Who caches something of the tree compares it.</summary>
    public int Version { get; private set; }

    internal List<SceneObject> RootList { get; } = [];

    /// <summary>Nothing has been seen of it yet: what moves in it begins with its first picture.</summary>
    internal bool IsStill => !IsShown || shownInFrame == Game.Time.Frame;

    /// <summary>The first component of a class or interface under its roots, depth first.</summary>
    public T? Get<T>(bool includeInactive = false) where T : class
    {
        foreach (var root in RootList)
            if (root.GetBelow<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>An object by its path of names from a root on.</summary>
    public SceneObject? Find(string path)
    {
        var slash = path.IndexOf('/');
        var root = RootList.Find(root => root.Name == (slash < 0 ? path : path[..slash]));
        return slash < 0 ? root : root?.Find(path[(slash + 1)..]);
    }

    public override string ToString() => Name;

    internal void Touch() => Version++;

    internal void Add(SceneObject root)
    {
        RootList.Add(root);
        Touch();
    }

    internal void Open()
    {
        IsOpen = true;
        SceneObject.Open(RootList);
    }

    internal void Close()
    {
        IsOpen = false;
        for (var i = RootList.Count - 1; i >= 0; i--)
            if (i < RootList.Count) RootList[i].Destroy();
    }
}
