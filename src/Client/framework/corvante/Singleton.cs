namespace QIR.CORVANTE;

/// <summary>Base of singletons that aren't components. The instance is created when it is first used.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    protected static T? instance;

    public static T Instance => instance ??= new T();

    public static void DestroyInstance() => instance = null;
}
