using System.Reflection;
using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>
/// A named object in a scene's tree, with components that give it its behaviour. It is active only while all objects above it are active too.
/// </summary>
public sealed class SceneObject
{
    private readonly List<SceneObject> children = [];
    private readonly List<Component> components = [];
    private bool active;

    /// <summary>
    /// Creates an object below another one. If it is created inactive, the fields of its components can be set before their OnCreate runs.
    /// </summary>
    public SceneObject(string name, SceneObject parent, bool active = true) : this(name, active, parent.Scene)
    {
        CheckParent(parent);
        Layer = parent.Layer;
        Attach(parent);
        Refresh();
    }

    /// <summary>Creates a root object of a scene.</summary>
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

    /// <summary>Decides which cameras draw the object; see <see cref="Layers"/>.</summary>
    public int Layer
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Scene.MarkChanged();
        }
    }

    /// <summary>The object's own switch. <see cref="IsActive"/> also depends on the objects above.</summary>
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

    /// <summary>Whether the scene is open, and this object and all objects above it are switched on.</summary>
    public bool IsActive { get; private set; }

    public bool IsDestroyed { get; private set; }

    /// <summary>Index among the objects with the same parent. These are drawn and laid out in the order of their indices.</summary>
    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            siblings.Remove(this);
            siblings.Insert(Math.Clamp(value, 0, siblings.Count), this);
            Parent?.Layout?.Mark();
            Scene.MarkChanged();
        }
    }

    /// <summary>The names from the scene's root down to this object, separated by slashes. For messages.</summary>
    public string PathInScene => Parent is null ? Name : $"{Parent.PathInScene}/{Name}";

    /// <summary>
    /// Layout state of the object; null unless a component sizes the object or places its children. <see cref="LayoutNode.Mark"/> schedules a new
    /// layout.
    /// </summary>
    internal LayoutNode? Layout { get; set; }

    /// <summary>The children, for fast loops over many objects. The tree must not change during such a loop.</summary>
    internal ReadOnlySpan<SceneObject> ChildSpan => CollectionsMarshal.AsSpan(children);

    internal ReadOnlySpan<Component> ComponentSpan => CollectionsMarshal.AsSpan(components);

    private List<SceneObject> Siblings => Parent?.children ?? Scene.RootList;

    public T Add<T>() where T : Component => (T)Add(typeof(T));

    /// <summary>
    /// Adds a component, and before it the components that it requires. On an active object the component is created immediately, so set its fields
    /// in <paramref name="setUp"/>.
    /// </summary>
    public Component Add(Type type, Action<Component>? setUp = null)
    {
        if (IsDestroyed) throw new InvalidOperationException($"'{Name}' is destroyed; nothing can be added to it.");
        foreach (var required in type.GetCustomAttributes<RequiresAttribute>(true))
            if (Get(required.Component) is null) Add(required.Component);
        return AddAlone(type, setUp);
    }

    /// <summary>
    /// Adds a component without those that it requires. For loading and cloning, where the required ones are in the list of components anyway.
    /// </summary>
    internal Component AddAlone(Type type, Action<Component>? setUp = null)
    {
        var component = (Component)(Activator.CreateInstance(type) ?? throw new MissingMethodException($"{type.Name} needs a constructor without arguments."));
        component.Object = this;
        components.Add(component);
        setUp?.Invoke(component);
        if (IsActive) component.Create();
        component.Refresh();
        Scene.MarkChanged();
        return component;
    }

    public T Add<T>(Action<T> setUp) where T : Component => (T)Add(typeof(T), component => setUp((T)component));

    /// <summary>Returns the object's first component of class or interface T, or null.</summary>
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

    /// <summary>
    /// Returns the first component of type T on this object or below it, searched depth first. Inactive objects are skipped by default.
    /// </summary>
    public T? GetBelow<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetBelow<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Returns all components of type T on this object and below it, depth first. Inactive objects are skipped by default.</summary>
    public List<T> GetAllBelow<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        CollectBelow(found, includeInactive);
        return found;
    }

    /// <summary>
    /// Adds all components of type T on this object and below it to an existing list. Avoids the garbage of a new list in code that runs every frame.
    /// </summary>
    public void CollectBelow<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !IsActive) return;
        foreach (var component in components)
            if (component is T found) into.Add(found);
        foreach (var child in children) child.CollectBelow(into, includeInactive);
    }

    /// <summary>Returns the nearest component of type T on this object or above it.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
            if (at.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>Returns the object at a path of names below this one, such as "Frame/Title", or null. Also finds inactive objects.</summary>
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

    /// <summary>
    /// Moves the object, with everything below it, to another parent as the last child. Without a parent, it becomes a root object of its scene.
    /// </summary>
    /// <param name="keepPlace">
    /// Whether the object stays at the same place on the screen instead of keeping its position relative to the parent.
    /// </param>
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
        // If a callback moves the object out of a tree while that tree is being activated or deactivated, the object's components still have to be
        // updated here.
        UpdateComponents();
        NotifyParentChanged();
    }

    /// <summary>
    /// Ends the steps of the object and of everything below it, and removes all of these objects from the parent, searches, layout and drawing at
    /// once. OnDestroy of their components runs at the end of the frame.
    /// </summary>
    public void Destroy()
    {
        if (IsDestroyed) return;
        active = false;
        Refresh();
        // When the object was deactivated above, one of its components may already have destroyed it.
        if (IsDestroyed) return;
        Detach();
        MarkDestroyed();
        Game.Components.EnqueueFinish(this);
    }

    public void DestroyChildren()
    {
        // Callbacks of a destroyed child may destroy other children, which shortens the list.
        for (var i = children.Count - 1; i >= 0; i--)
            if (i < children.Count) children[i].Destroy();
    }

    public override string ToString() => PathInScene;

    internal void Remove(Component component)
    {
        // The components of a destroyed object are destroyed together with it.
        if (IsDestroyed || !components.Remove(component)) return;
        component.MarkDestroyed();
        Scene.MarkChanged();
        Game.Components.EnqueueFinish(component);
    }

    /// <summary>
    /// Updates whether this object and those below it are active. If they become active, all components are created before the first one is enabled.
    /// </summary>
    internal void Refresh()
    {
        var isActive = active && !IsDestroyed && (Parent?.IsActive ?? Scene.IsOpen);
        if (isActive == IsActive) return;
        Parent?.Layout?.Mark();
        Scene.MarkChanged();
        SetActive(isActive);
        UpdateComponents();
    }

    /// <summary>
    /// Activates the root objects of a scene that opens. The components of all of them are created before the first one is enabled.
    /// </summary>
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

    private void UpdateComponents()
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
        // Includes children that are switched off: a callback in this loop may have done that before the components of the child were deactivated.
        ForEach(children, static child => child.Disable());
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        ForEach(components, static component => component.MarkDestroyed());
        ForEach(children, static child => child.MarkDestroyed());
    }

    /// <summary>
    /// Calls an action for every item of a list that these calls may change. If the current item has moved, the loop starts again so that none is
    /// missed; the action must therefore do nothing when it is repeated.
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
        // The layout group of the previous parent may have changed the object's size, so the size is computed again.
        Layout?.Mark();
        Transform.Invalidate();
        Scene.MarkChanged();
    }

    private void Detach()
    {
        Siblings.Remove(this);
        Parent?.Layout?.Mark();
        Parent = null;
        Transform.Invalidate();
        Scene.MarkChanged();
    }

    private void SetScene(Scene scene)
    {
        Scene = scene;
        foreach (var child in children) child.SetScene(scene);
    }

    private void NotifyParentChanged()
    {
        foreach (var component in GetAllBelow<Component>(includeInactive: true))
            if (component is { IsCreated: true, IsDestroyed: false }) Game.Guard(component, static component => component.OnParentChanged());
    }
}
