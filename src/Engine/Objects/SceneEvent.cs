namespace Tivane.Engine;

/// <summary>What scene files can bind a method to.</summary>
public interface ISceneEvent
{
    /// <summary>What the event hands over, or none.</summary>
    Type? ArgumentType { get; }

    /// <summary>Switches the bound methods off without touching those that code has added.</summary>
    bool AreBoundOn { get; set; }

    /// <summary>Adds a method that a scene file names; it gets what the event hands over, if anything.</summary>
    void Bind(Action<object?> method);

    /// <summary>What was bound, so that a copy of the object can bind the same.</summary>
    IReadOnlyList<Action<object?>> Bound { get; }
}

/// <summary>
/// An event with two kinds of listeners: methods that the scene file binds, which are called first, and actions that code adds.
/// </summary>
public sealed class SceneEvent<T> : ISceneEvent
{
    private readonly List<Action<object?>> bound = [];
    private Action<T>? added;

    public Type? ArgumentType => typeof(T);

    /// <summary>How many methods the scene file has bound.</summary>
    public int BoundCount => bound.Count;

    public IReadOnlyList<Action<object?>> Bound => bound;

    public bool AreBoundOn { get; set; } = true;

    public void Bind(Action<object?> method) => bound.Add(method);

    /// <summary>Whether code listens.</summary>
    public bool HasAdded => added is not null;

    public void Add(Action<T> listener) => added += listener;

    public void Remove(Action<T> listener) => added -= listener;

    public void RemoveAllAdded() => added = null;

    public void Invoke(T argument)
    {
        if (AreBoundOn)
            for (var i = 0; i < bound.Count; i++) bound[i](argument);
        added?.Invoke(argument);
    }
}

/// <summary>The same for events that hand nothing over.</summary>
public sealed class SceneEvent : ISceneEvent
{
    private readonly List<Action<object?>> bound = [];
    private Action? added;

    public Type? ArgumentType => null;

    public int BoundCount => bound.Count;

    public IReadOnlyList<Action<object?>> Bound => bound;

    public bool AreBoundOn { get; set; } = true;

    public void Bind(Action<object?> method) => bound.Add(method);

    public void Add(Action listener) => added += listener;

    public void Remove(Action listener) => added -= listener;

    public void Invoke()
    {
        if (AreBoundOn)
            for (var i = 0; i < bound.Count; i++) bound[i](null);
        added?.Invoke();
    }
}
