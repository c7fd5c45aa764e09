using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Tivane.Engine;

/// <summary>
/// One ability of a scene object. Its life, in order: fields are set; <see cref="OnCreate"/> when its object first becomes active;
/// <see cref="OnEnable"/>; <see cref="OnStart"/> before its first update; updates while active, for those that implement
/// <see cref="IUpdate"/>, <see cref="ILateUpdate"/> or <see cref="IFixedUpdate"/>; <see cref="OnDisable"/>; <see cref="OnDestroy"/> at the
/// end of the frame in which it is destroyed. One that never was active is neither created nor told of its end.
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

    /// <summary>Switches this component alone; steps that it started run on.</summary>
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

    /// <summary>Enabled, on an active object, and created.</summary>
    public bool IsActive => isActive && Object.IsActive;

    public bool IsDestroyed { get; private set; }

    internal bool IsCreated { get; private set; }

    /// <summary>
    /// Starts a step owned by this component: it runs at once up to its first wait, and ends when the object is deactivated or destroyed.
    /// A resumable one is only suspended by deactivation, until <see cref="Step.Continue"/>.
    /// </summary>
    public Step StartStep(IEnumerator routine, bool resumable = false) => Game.Steps.Start(this, routine, resumable);

    public void StopSteps()
    {
        for (var i = (steps?.Count ?? 0) - 1; i >= 0; i--)
            if (i < steps!.Count) steps[i].Stop();
    }

    /// <summary>Takes this component off its object; the object stays.</summary>
    public void Destroy() => Object.Remove(this);

    public T? Get<T>() where T : class => Object.Get<T>();

    public override string ToString() => $"{GetType().Name} on {Object?.PathInScene ?? "no object"}";

    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    protected virtual void OnStart() { }

    protected virtual void OnDisable() { }

    protected virtual void OnDestroy() { }

    /// <summary>The object, or one above it, has moved to another parent.</summary>
    protected internal virtual void OnParentChanged() { }

    /// <summary>Sets a field that decides what is drawn by whom and in which order, which is worked out only after changes.</summary>
    private protected void Redraw<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Object?.Scene.Touch();
    }

    internal void Own(Step step) => (steps ??= []).Add(step);

    internal void Disown(Step step) => steps?.Remove(step);

    internal void Create()
    {
        if (IsCreated || IsDestroyed) return;
        IsCreated = true;
        Game.Guard(this, static component => component.OnCreate());
        Game.Components.AwaitStart(this);
    }

    /// <summary>Brings <see cref="IsActive"/> in line with the object's state and the switch.</summary>
    internal void Refresh()
    {
        var active = IsCreated && Enabled && !IsDestroyed && Object.IsActive;
        if (active == isActive) return;
        isActive = active;
        if (active) Game.Guard(this, static component => component.OnEnable());
        JoinUpdates();
        if (!active) Game.Guard(this, static component => component.OnDisable());
    }

    /// <summary>False while it is not active: it stays in line for its start.</summary>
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

    /// <summary>Joins or leaves the line of updates. Its own callbacks may have switched it meanwhile, so only the present state counts.</summary>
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
    /// <summary>A destroyed component counts as absent.</summary>
    public static bool Exists([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };

    public static bool Exists([NotNullWhen(true)] this SceneObject? sceneObject) => sceneObject is { IsDestroyed: false };
}
