namespace Tivane.Engine;

/// <summary>A tree of objects that is loaded and unloaded as a whole. Several scenes can be open on top of each other.</summary>
public sealed class Scene
{
    private int shownInFrame;

    internal Scene(string name, string path) => (Name, Path) = (name, path);

    public string Name { get; }

    /// <summary>Path of the scene's file. Empty for a scene created by code.</summary>
    public string Path { get; }

    /// <summary>True from the activation of the scene's objects until the scene is unloaded.</summary>
    public bool IsOpen { get; private set; }

    /// <summary>
    /// False while the scene is still being filled with data: its components run, but it is not drawn, gets no touches, and its animators stay at
    /// their start. <see cref="Animator.PlayAndWait"/> and <see cref="Animator.WaitForEnd"/> set it to true, because the animation would never end
    /// otherwise.
    /// </summary>
    public bool IsShown
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (value) shownInFrame = Game.Time.Frame;
            MarkChanged();
        }
    } = true;

    /// <summary>
    /// Set when the scene is about to close and something else already covers it. Nobody sees its animations any more, so
    /// <see cref="Animator.PlayAndWait"/> and <see cref="Animator.WaitForEnd"/> don't wait for them.
    /// </summary>
    public bool IsCovered { get; set; }

    public IReadOnlyList<SceneObject> Roots => RootList;

    /// <summary>
    /// Grows with every change of the tree: objects, their order, their activity, components. Caches of the tree compare it to find out whether they
    /// are outdated.
    /// </summary>
    public int Version { get; private set; }

    internal List<SceneObject> RootList { get; } = [];

    /// <summary>
    /// Whether the scene is hidden, or is shown for the first time in this frame. Its animators wait until it has been drawn, so that the player sees
    /// them from their beginning.
    /// </summary>
    internal bool IsStill => !IsShown || shownInFrame == Game.Time.Frame;

    /// <summary>Returns the first component of a class or interface in the scene, depth first, or null.</summary>
    public T? Get<T>(bool includeInactive = false) where T : class
    {
        foreach (var root in RootList)
            if (root.GetBelow<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Returns the object at a path of names that begins with a root object, such as "Canvas/Frame/Title", or null.</summary>
    public SceneObject? Find(string path)
    {
        var slash = path.IndexOf('/');
        var root = RootList.Find(root => root.Name == (slash < 0 ? path : path[..slash]));
        return slash < 0 ? root : root?.Find(path[(slash + 1)..]);
    }

    public override string ToString() => Name;

    /// <summary>Marks the tree as changed, so that caches of it are updated. See <see cref="Version"/>.</summary>
    internal void MarkChanged() => Version++;

    internal void Add(SceneObject root)
    {
        RootList.Add(root);
        MarkChanged();
    }

    internal void Open()
    {
        IsOpen = true;
        SceneObject.Open(RootList);
    }

    internal void Close()
    {
        IsOpen = false;
        // Callbacks of a destroyed object may destroy other root objects, which shortens the list.
        for (var i = RootList.Count - 1; i >= 0; i--)
            if (i < RootList.Count) RootList[i].Destroy();
    }
}
