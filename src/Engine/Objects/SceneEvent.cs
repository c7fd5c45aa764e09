namespace Tivane.Engine;

/// <summary>An event to which scene files can bind methods of components.</summary>
public interface ISceneEvent
{
    /// <summary>Type of the argument that listeners get; null if they get none.</summary>
    Type? ArgumentType { get; }

    /// <summary>Whether the methods bound by the scene file are called. Listeners added by code are called in any case.</summary>
    bool AreBoundMethodsEnabled { get; set; }

    /// <summary>Adds a method that the scene file names. It gets the event's argument, or null if there is none.</summary>
    void Bind(Action<object?> method);

    /// <summary>The methods bound by the scene file, so that a clone of the object can bind the same ones.</summary>
    IReadOnlyList<Action<object?>> Bound { get; }
}

/// <summary>An event with two kinds of listeners: methods bound by the scene file, which are called first, and callbacks added by code.</summary>
public sealed class SceneEvent<T> : ISceneEvent
{
    private readonly List<Action<object?>> bound = [];
    private Action<T>? added;

    public Type? ArgumentType => typeof(T);

    /// <summary>Number of methods that the scene file has bound.</summary>
    public int BoundCount => bound.Count;

    public IReadOnlyList<Action<object?>> Bound => bound;

    public bool AreBoundMethodsEnabled { get; set; } = true;

    public void Bind(Action<object?> method) => bound.Add(method);

    /// <summary>Whether code has added a callback. Methods bound by the scene file don't count.</summary>
    public bool HasAdded => added is not null;

    public void Add(Action<T> listener) => added += listener;

    public void Remove(Action<T> listener) => added -= listener;

    public void RemoveAllAdded() => added = null;

    public void Invoke(T argument)
    {
        if (AreBoundMethodsEnabled)
            for (var i = 0; i < bound.Count; i++) bound[i](argument);
        added?.Invoke(argument);
    }
}

/// <summary>An event without an argument. Methods bound by the scene file are called first, then callbacks added by code.</summary>
public sealed class SceneEvent : ISceneEvent
{
    private readonly List<Action<object?>> bound = [];
    private Action? added;

    public Type? ArgumentType => null;

    public int BoundCount => bound.Count;

    public IReadOnlyList<Action<object?>> Bound => bound;

    public bool AreBoundMethodsEnabled { get; set; } = true;

    public void Bind(Action<object?> method) => bound.Add(method);

    /// <summary>Whether anything happens when the event is raised.</summary>
    public bool HasListeners => bound.Count > 0 || added is not null;

    public void Add(Action listener) => added += listener;

    public void Remove(Action listener) => added -= listener;

    public void Invoke()
    {
        if (AreBoundMethodsEnabled)
            for (var i = 0; i < bound.Count; i++) bound[i](null);
        added?.Invoke();
    }
}
