namespace Tivane.SampleServer;

/// <summary>
/// One player's state. It consists of objects of ordinary classes, one for each part of the game, which are created when they are first needed.
/// </summary>
internal sealed class Player(string userId, Work work, Master master, long now)
{
    private readonly HashSet<Type> revised = [];

    public string UserId => userId;

    /// <summary>In Unix seconds.</summary>
    public long Now => now;

    public static string KeyOf<T>(string userId) => $"player/{userId}/{typeof(T).Name}";

    public T Of<T>() where T : class, new()
    {
        var key = KeyOf<T>(userId);
        if (work.Find<T>(key) is not { } part) return work.Put(key, Begin<T>());
        if (part is IRevisable ages && revised.Add(typeof(T))) ages.Revise(this, master, now);
        return part;
    }

    private T Begin<T>() where T : class, new()
    {
        var part = new T();
        if (part is IHasInitialState begins) begins.Begin(this, master, now);
        return part;
    }
}

/// <summary>Implemented by parts of a player's state that aren't empty when they are created.</summary>
internal interface IHasInitialState
{
    /// <summary>Fills the new object. Called when this part of a player's state is first needed.</summary>
    void Begin(Player player, Master master, long now);
}

/// <summary>
/// Implemented by parts of a player's state that can be outdated when they are read, because the tables or the device's clock have changed. They are
/// corrected before their first use in a request, but nothing is deleted that may become valid again.
/// </summary>
internal interface IRevisable
{
    /// <summary>Called before the part's first use in a request, unless it has just been created.</summary>
    void Revise(Player player, Master master, long now);
}

/// <summary>
/// Marks the parts of a player's state that say what the player owns or is. If one of them is damaged, all of the player's state is reset; if another
/// part is damaged, only that part.
/// </summary>
internal interface IEssential;
