using System.Collections;

namespace Tivane;

/// <summary>Something on the stage that is still being loaded, and what is to happen to it once it is there.</summary>
public sealed class ScenarioLoadingObject<T> where T : class
{
    private Action<T>? onLoaded;
    private Step? load;

    /// <summary>None until it has arrived, or when it can't be had.</summary>
    public T? Instance { get; set; }

    /// <summary>Loads it and sets <see cref="Instance"/>.</summary>
    public IEnumerator? LoadFunction { get; set; }

    /// <summary>Nobody needs to wait any more, whatever came of it.</summary>
    public bool HasEnded => Instance is not null || load is not { HasEnded: false };

    /// <param name="behaviour">The load ends with this component.</param>
    public void Load(Component behaviour) => load = QIR.CORVANTE.CoroutineHelper.StartCoroutineOnEndAction(behaviour, LoadFunction!, () =>
    {
        var waiting = onLoaded;
        (onLoaded, LoadFunction) = (null, null);
        if (Instance is not null) waiting?.Invoke(Instance);
    });

    /// <summary>Does something with it, as soon as it is there.</summary>
    public void CallOrAddLoadedAction(Action<T> onLoaded)
    {
        if (Instance is not null) onLoaded(Instance);
        else this.onLoaded += onLoaded;
    }

    /// <summary>Nobody wants it any more.</summary>
    public void CallRemoved()
    {
        load?.Stop();
        (onLoaded, LoadFunction) = (null, null);
    }
}
