using System.Collections;

namespace Tivane;

/// <summary>An object on a story's stage that may still be loading. Actions on it are queued until it has been loaded.</summary>
public sealed class ScenarioLoadingObject<T> where T : class
{
    private Action<T>? onLoaded;
    private Step? load;

    /// <summary>The loaded object. Null while it is loading, and if it could not be loaded.</summary>
    public T? Instance { get; set; }

    /// <summary>Loads the object and sets <see cref="Instance"/>.</summary>
    public IEnumerator? LoadFunction { get; set; }

    /// <summary>Whether loading has ended, successfully or not.</summary>
    public bool HasEnded => Instance is not null || load is not { HasEnded: false };

    /// <param name="behaviour">The component that runs the load. If it is destroyed, loading stops.</param>
    public void Load(Component behaviour) => load = QIR.CORVANTE.CoroutineHelper.StartCoroutineOnEndAction(behaviour, LoadFunction!, () =>
    {
        var waiting = onLoaded;
        (onLoaded, LoadFunction) = (null, null);
        if (Instance is not null) waiting?.Invoke(Instance);
    });

    /// <summary>Runs an action on the object: at once if it is loaded, otherwise as soon as it is.</summary>
    public void CallOrAddLoadedAction(Action<T> onLoaded)
    {
        if (Instance is not null) onLoaded(Instance);
        else this.onLoaded += onLoaded;
    }

    /// <summary>Stops loading and drops the queued actions, because the object is removed from the stage.</summary>
    public void CallRemoved()
    {
        load?.Stop();
        (onLoaded, LoadFunction) = (null, null);
    }
}
