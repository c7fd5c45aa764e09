using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Tivane.Engine;

/// <summary>
/// A part of a scene object that adds some behaviour. Its life cycle: its fields are set; <see cref="OnCreate"/> runs when its object first becomes
/// active; then <see cref="OnEnable"/>; <see cref="OnStart"/> before its first update; updates while it is active, if it implements
/// <see cref="IUpdate"/>, <see cref="ILateUpdate"/> or <see cref="IFixedUpdate"/>; <see cref="OnDisable"/>; <see cref="OnDestroy"/> at the end of the
/// frame in which it was destroyed. If its object never becomes active, neither OnCreate nor OnDestroy runs.
/// </summary>
public abstract class Component
{
    private List<Step>? steps;
    private bool isActive;
    private bool isStarted;
    private bool isUpdated;

    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    public string Name => Object.Name;

    /// <summary>The component's own switch. Steps that the component has started continue while it is disabled.</summary>
    [FromScene]
    public bool Enabled
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (Object is not null) Refresh();
        }
    } = true;

    /// <summary>Whether the component is created and enabled, and its object is active.</summary>
    public bool IsActive => isActive && Object.IsActive;

    public bool IsDestroyed { get; private set; }

    /// <summary>Whether <see cref="OnCreate"/> has been called.</summary>
    internal bool IsCreated { get; private set; }

    /// <summary>
    /// Starts a step that belongs to this component. The step runs immediately up to its first wait, and ends when the object is deactivated or the
    /// component is destroyed. If <paramref name="resumable"/> is true, deactivation only suspends the step until <see cref="Step.Continue"/>.
    /// </summary>
    public Step StartStep(IEnumerator routine, bool resumable = false) => Game.Steps.Start(this, routine, resumable);

    public void StopSteps()
    {
        // Stopping a step may end other steps of this component, which shortens the list.
        for (var i = (steps?.Count ?? 0) - 1; i >= 0; i--)
            if (i < steps!.Count) steps[i].Stop();
    }

    /// <summary>Removes this component from its object. The object itself stays.</summary>
    public void Destroy() => Object.Remove(this);

    public T? Get<T>() where T : class => Object.Get<T>();

    public override string ToString() => $"{GetType().Name} on {Object?.PathInScene ?? "no object"}";

    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    protected virtual void OnStart() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>Called when the object, or an object above it, has been moved to another parent.</summary>
    protected internal virtual void OnParentChanged() { }

    /// <summary>
    /// Sets the field of a property that influences what is drawn in which order, and marks the scene as changed, because that order is cached.
    /// </summary>
    private protected void SetAndRedraw<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Object?.Scene.MarkChanged();
    }

    internal void Own(Step step) => (steps ??= []).Add(step);

    internal void Disown(Step step) => steps?.Remove(step);

    internal void Create()
    {
        if (IsCreated || IsDestroyed) return;
        IsCreated = true;
        Game.Guard(this, static component => component.OnCreate());
        Game.Components.EnqueueStart(this);
    }

    /// <summary>Updates <see cref="IsActive"/>, and calls OnEnable or OnDisable if it has changed.</summary>
    internal void Refresh()
    {
        var active = IsCreated && Enabled && !IsDestroyed && Object.IsActive;
        if (active == isActive) return;
        isActive = active;
        if (active) Game.Guard(this, static component => component.OnEnable());
        JoinUpdates();
        if (!active) Game.Guard(this, static component => component.OnDisable());
    }

    /// <summary>Calls OnStart, once. Returns false if the component is inactive and therefore has to stay in the queue for its start.</summary>
    internal bool Start()
    {
        if (isStarted || IsDestroyed) return true;
        if (!IsActive) return false;
        isStarted = true;
        Game.Guard(this, static component => component.OnStart());
        JoinUpdates();
        return true;
    }

    internal void Deactivate()
    {
        for (var i = (steps?.Count ?? 0) - 1; i >= 0; i--)
            if (i < steps!.Count) steps[i].OnOwnerDeactivated();
        Refresh();
    }

    internal void MarkDestroyed()
    {
        IsDestroyed = true;
        StopSteps();
        Refresh();
    }

    internal void Finish()
    {
        if (IsCreated) Game.Guard(this, static component => component.OnDestroy());
    }

    /// <summary>
    /// Adds the component to the regular updates or removes it from them, depending on its current state: OnEnable or OnStart may have just disabled
    /// it again.
    /// </summary>
    private void JoinUpdates()
    {
        var wanted = isStarted && isActive;
        if (wanted == isUpdated) return;
        isUpdated = wanted;
        if (wanted) Game.Components.Join(this);
        else Game.Components.Leave(this);
    }
}

public static class ComponentExtensions
{
    /// <summary>Whether the component is neither null nor destroyed.</summary>
    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };

    public static bool Exists([NotNullWhen(true)] this SceneObject? sceneObject) => sceneObject is { IsDestroyed: false };
}
