using System.Reflection;

namespace Tivane.Engine;

/// <summary>Starts, updates and finishes the components of the whole game. Each kind of update has a fixed order.</summary>
internal sealed class Components
{
    private readonly UpdateList<IUpdate> updates = new(static component => component.Update());
    private readonly UpdateList<ILateUpdate> lateUpdates = new(static component => component.LateUpdate());
    private readonly UpdateList<IFixedUpdate> fixedUpdates = new(static component => component.FixedUpdate());
    private readonly List<Component> unstarted = [];
    private readonly List<SceneObject> destroyedObjects = [];
    private readonly List<Component> destroyedComponents = [];

    public void EnqueueStart(Component component) => unstarted.Add(component);

    /// <summary>Calls OnStart of all active components that have not started yet, including those that are created during these calls.</summary>
    public void StartNew()
    {
        for (var i = 0; i < unstarted.Count; i++)
            if (unstarted[i].Start()) unstarted[i] = null!;
        unstarted.RemoveAll(static component => component is null);
    }

    public void Update() => updates.Run();

    public void LateUpdate() => lateUpdates.Run();

    public void FixedUpdate() => fixedUpdates.Run();

    public void Join(Component component)
    {
        updates.Add(component);
        lateUpdates.Add(component);
        fixedUpdates.Add(component);
    }

    public void Leave(Component component)
    {
        updates.Remove(component);
        lateUpdates.Remove(component);
        fixedUpdates.Remove(component);
    }

    public void EnqueueFinish(SceneObject destroyed) => destroyedObjects.Add(destroyed);

    public void EnqueueFinish(Component destroyed) => destroyedComponents.Add(destroyed);

    /// <summary>Calls OnDestroy of all components destroyed in this frame, including those that are destroyed during these calls.</summary>
    public void Finish()
    {
        do
        {
            for (var i = 0; i < destroyedComponents.Count; i++) destroyedComponents[i].Finish();
            destroyedComponents.Clear();
            for (var i = 0; i < destroyedObjects.Count; i++) destroyedObjects[i].Finish();
            destroyedObjects.Clear();
        }
        while (destroyedComponents.Count > 0);
    }

    internal static int OrderOf(Type type) => type.GetCustomAttribute<UpdateOrderAttribute>()?.Order ?? 0;
}
