using System.Reflection;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// A named place in a scene's tree that carries components. It runs only while it and all above it are active.
/// </summary>
public sealed class SceneObject
{
    private readonly List<SceneObject> children = [];
    private readonly List<Component> components = [];
    private bool active;

    /// <summary>A new object below another. Built inactive, its components can be given their fields before any of them is created.</summary>
    public SceneObject(string name, SceneObject parent, bool active = true) : this(name, active, parent.Scene)
    {
        CheckParent(parent);
        Layer = parent.Layer;
        Attach(parent);
        Refresh();
    }

    /// <summary>A new root object of a scene.</summary>
    public SceneObject(string name, Scene scene, bool active = true) : this(name, active, scene)
    {
        scene.Add(this);
        Refresh();
    }

    private SceneObject(string name, bool active, Scene scene)
    {
        (Name, this.active, Scene) = (name, active, scene);
        Transform = new(this);
    }

    public string Name { get; set; }

    public Scene Scene { get; private set; }

    public Transform Transform { get; }

    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => children;

    public IReadOnlyList<Component> Components => components;

    /// <summary>Which cameras see it: see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Scene.Touch();
        }
    }

    /// <summary>The object's own switch.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (active == value || IsDestroyed) return;
            active = value;
            Refresh();
        }
    }

    /// <summary>True when it and everything above it is active in an open scene.</summary>
    public bool IsActive { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Its place among its siblings, which is also the order of drawing and layout.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.Layout?.Mark();
            Scene.Touch();
        }
    }

    /// <summary>The names from the scene's root down to here, for messages.</summary>
    public string PathInScene => Parent is null ? Name : $"{Parent.PathInScene}/{Name}";

    /// <summary>Present where a component sizes the object or places its children.</summary>
    internal LayoutNode? Layout { get; set; }

    /// <summary>For walks over many objects, which must not change the tree.</summary>
    internal ReadOnlySpan<SceneObject> ChildSpan => CollectionsMarshal.AsSpan(children);

    internal ReadOnlySpan<Component> ComponentSpan => CollectionsMarshal.AsSpan(components);

    private List<SceneObject> Siblings => Parent?.children ?? Scene.RootList;

    public T Add<T>() where T : Component => (T)Add(typeof(T));

    /// <summary>Adds a component and those that it requires. On an active object it is created at once, so set its fields by the second form.</summary>
    public Component Add(Type type, Action<Component>? setUp = null)
    {
        if (IsDestroyed) throw new InvalidOperationException($"'{Name}' is destroyed; nothing can be added to it.");
        foreach (var required in type.GetCustomAttributes<RequiresAttribute>(true))
            if (Get(required.Component) is null) Add(required.Component);
        return AddAlone(type, setUp);
    }

    /// <summary>Without those that it requires: files have looked them up already.</summary>
    internal Component AddAlone(Type type, Action<Component>? setUp = null)
    {
        var component = (Component)(Activator.CreateInstance(type) ?? throw new MissingMethodException($"{type.Name} needs a constructor without arguments."));
        component.Object = this;
        components.Add(component);
        setUp?.Invoke(component);
        if (IsActive) component.Create();
        component.Refresh();
        Scene.Touch();
        return component;
    }

    public T Add<T>(Action<T> setUp) where T : Component => (T)Add(typeof(T), component => setUp((T)component));

    /// <summary>The first component of a class or interface, or none.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component)) return component;
        return null;
    }

    /// <summary>The first one here or below, depth first. Inactive objects count only when asked for.</summary>
    public T? GetBelow<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetBelow<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>All of them here and below, depth first.</summary>
    public List<T> GetAllBelow<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        CollectBelow(found, includeInactive);
        return found;
    }

    /// <summary>The same into a list of the caller's, for code that runs every frame.</summary>
    public void CollectBelow<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive) return;
        foreach (var component in components)
            if (component is T found) into.Add(found);
        foreach (var child in children) child.CollectBelow(into, includeInactive);
    }

    /// <summary>The nearest one here or above.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
            if (at.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>An object below by its path of names, such as "Frame/Title"; inactive ones too.</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        foreach (var part in path.Split('/'))
        {
            at = at.children.Find(child => child.Name == part);
            if (at is null) return null;
        }
        return at;
    }

    public bool IsBelow(SceneObject other)
    {
        for (var at = Parent; at is not null; at = at.Parent)
            if (at == other) return true;
        return false;
    }

    /// <summary>Moves the object with all below it, as the last child of another, or as a root of its scene.</summary>
    /// <param name="keepPlace">Stay where it is on the screen rather than keep its position relative to the parent.</param>
    public void SetParent(SceneObject? parent, bool keepPlace = false)
    {
        if (parent == this || parent?.IsBelow(this) == true) throw new InvalidOperationException($"'{Name}' can't be moved below itself.");
        if (parent is not null) CheckParent(parent);
        if (IsDestroyed) return;
        var place = keepPlace ? Transform.World : default;
        Detach();
        if (parent is null) Scene.Add(this);
        else
        {
            if (Scene != parent.Scene) SetScene(parent.Scene);
            Attach(parent);
        }
        if (keepPlace) Transform.SetWorld(place);
        Refresh();
        // Taken out of a tree that is just being switched on or off, it has not had its turn there.
        Settle();
        TellParentChanged();
    }

    /// <summary>
    /// Takes the object out of its parent, searches, layout and drawing at once, with all below it; its steps end.
    /// The components' <c>OnDestroy</c> runs at the end of the frame.
    /// </summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        active = false;
        Refresh();
        // By one of its own components, as it was switched off.
        if (IsDestroyed) return;
        Detach();
        MarkDestroyed();
        Game.Components.AwaitFinish(this);
    }

    public void DestroyChildren()
    {
        for (var i = children.Count - 1; i >= 0; i--)
            if (i < children.Count) children[i].Destroy();
    }

    public override string ToString() => PathInScene;

    internal void Remove(Component component)
    {
        // With its object it ends anyway.
        if (IsDestroyed || !components.Remove(component)) return;
        component.MarkDestroyed();
        Scene.Touch();
        Game.Components.AwaitFinish(component);
    }

    /// <summary>Brings activity below in line with the switches: first all are created, then all are enabled.</summary>
    internal void Refresh()
    {
        var isActive = active && !IsDestroyed && (Parent?.IsActive ?? Scene.IsOpen);
        if (isActive == IsActive) return;
        Parent?.Layout?.Mark();
        Scene.Touch();
        SetActive(isActive);
        Settle();
    }

    /// <summary>The same for all roots of a scene that opens: all are created before the first is enabled.</summary>
    internal static void Open(List<SceneObject> roots)
    {
        foreach (var root in roots)
            if (root.active) root.SetActive(true);
        CreateAll(roots);
        EnableAll(roots);
    }

    internal void Finish()
    {
        foreach (var child in children) child.Finish();
        foreach (var component in components) component.Finish();
    }

    private static void CreateAll(List<SceneObject> objects) => ForEach(objects, static item => { if (item.IsActive) item.Create(); });

    private static void EnableAll(List<SceneObject> objects) => ForEach(objects, static item => { if (item.IsActive) item.Enable(); });

    private void SetActive(bool value)
    {
        IsActive = value;
        foreach (var child in children)
            if (child.active) child.SetActive(value);
    }

    private void Settle()
    {
        if (IsActive)
        {
            Create();
            Enable();
        }
        else Disable();
    }

    private void Create()
    {
        ForEach(components, static component => { if (component.Object.IsActive) component.Create(); });
        CreateAll(children);
    }

    private void Enable()
    {
        ForEach(components, static component => component.Refresh());
        EnableAll(children);
    }

    private void Disable()
    {
        Game.Input.CancelPress(this);
        ForEach(components, static component => component.Deactivate());
        // Also those that are switched off: that may have happened in this very walk, before their turn.
        ForEach(children, static child => child.Disable());
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        ForEach(components, static component => component.MarkDestroyed());
        ForEach(children, static child => child.MarkDestroyed());
    }

    /// <summary>
    /// Each call may add, remove and move others. Then the walk begins anew, so that none is left out; what was done already is not done again.
    /// </summary>
    private static void ForEach<T>(List<T> items, Action<T> call) where T : class
    {
        for (var i = 0; i < items.Count; i++)
        {
            var item = items[i];
            call(item);
            if (i >= items.Count || items[i] != item) i = -1;
        }
    }

    private static void CheckParent(SceneObject parent)
    {
        if (parent.IsDestroyed) throw new InvalidOperationException($"'{parent.Name}' is destroyed; nothing can be put below it.");
    }

    private void Attach(SceneObject parent)
    {
        Parent = parent;
        parent.children.Add(this);
        parent.Layout?.Mark();
        // The group that it comes from may have given it another size than it would have by itself.
        Layout?.Mark();
        Transform.Invalidate();
        Scene.Touch();
    }

    private void Detach()
    {
        Siblings.Remove(this);
        Parent?.Layout?.Mark();
        Parent = null;
        Transform.Invalidate();
        Scene.Touch();
    }

    private void SetScene(Scene scene)
    {
        Scene = scene;
        foreach (var child in children) child.SetScene(scene);
    }

    private void TellParentChanged()
    {
        foreach (var component in GetAllBelow<Component>(includeInactive: true))
            if (component is { IsCreated: true, IsDestroyed: false }) Game.Guard(component, static component => component.OnParentChanged());
    }
}
