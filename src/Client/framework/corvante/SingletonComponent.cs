using System.Collections;

namespace QIR.CORVANTE;

/// <summary>The non-generic part of <see cref="SingletonComponent{T}"/>, the base of all services.</summary>
public abstract class SingletonComponent : Component
{
    /// <summary>Whether the service has finished its own set-up. Code that depends on the set-up waits for this.</summary>
    public bool IsInitialized { get; protected set; }

    /// <summary>Sets the service up; this may take several frames. The set-ups of all services run at the same time.</summary>
    protected virtual IEnumerator OnInitialize()
    {
        yield break;
    }

    /// <summary>Called when the service is destroyed, to release resources and remove event handlers.</summary>
    protected virtual void OnFinalize() { }
}

/// <summary>
/// Base of every long-lived service, which is accessed through its class: <c>TimeService.Instance</c>. A service exists only as long as its
/// component; it is never created on demand. Code that may run without it checks <see cref="IsValid"/> first.
/// </summary>
public abstract class SingletonComponent<T> : SingletonComponent where T : SingletonComponent<T>
{
    private static T? instance;

    /// <summary>
    /// The service, or null while its component doesn't exist. Code that can run at such a time must check <see cref="IsValid"/> first.
    /// </summary>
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
