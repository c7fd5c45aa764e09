namespace QIR.CORVANTE;

/// <summary>A single object that needs no component; it is made when first asked for.</summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    protected static T? instance;

    public static T Instance => instance ??= new T();

    public static void DestroyInstance() => instance = null;
}
