using System.Collections;

namespace QIR.CORVANTE;

/// <summary>The part of a service that does not depend on its class.</summary>
public abstract class SingletonComponent : Component
{
    /// <summary>True once the service's own set-up has run to its end. Who needs the service set up waits for this.</summary>
    public bool IsInitialized { get; protected set; }

    /// <summary>The service's set-up; it may take as many frames as it needs. All services set themselves up side by side.</summary>
    protected virtual IEnumerator OnInitialize()
    {
        yield break;
    }

    /// <summary>Releases what the service holds.</summary>
    protected virtual void OnFinalize() { }
}

/// <summary>
/// Base of every long-lived service, found by its type: <c>TimeService.Instance</c>. A service exists exactly while its component does;
/// nothing creates it on demand. Code that can run while a screen's own service is away asks <see cref="IsValid"/> first.
/// </summary>
public abstract class SingletonComponent<T> : SingletonComponent where T : SingletonComponent<T>
{
    private static T? instance;

    /// <summary>The component created last. Empty while there is none; only code that can run then needs to ask <see cref="IsValid"/>.</summary>
    public static T Instance => instance!;

    public static bool IsValid => instance.Exists();

    public static T GetInstance() => Instance;

    protected override void OnCreate() => instance = (T)this;

    protected override void OnStart()
    {
        IEnumerator Initialize()
        {
            yield return OnInitialize();
            IsInitialized = true;
        }
        StartStep(Initialize());
    }

    protected override void OnDestroy()
    {
        OnFinalize();
        instance = null;
    }
}
