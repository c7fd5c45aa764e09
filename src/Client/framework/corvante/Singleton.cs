namespace QIR.CORVANTE;

/// <summary>
/// Base of singletons that aren't components. The instance is created when it is first used. It outlasts restarts of the client, and ends with the game.
/// </summary>
public abstract class Singleton<T> where T : Singleton<T>, new()
{
    protected static T? instance;

    public static T Instance
    {
        get
        {
            if (instance is not null) return instance;
            Game.Loop.Ended += DestroyInstance;
            return instance = new T();
        }
    }

    public static void DestroyInstance() => instance = null;
}
