namespace Tivane.SampleServer;

/// <summary>
/// One player's state, in parts that belong to the areas of the game: each is an ordinary class, and is made when it is first asked for.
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
        if (part is IAges ages && revised.Add(typeof(T))) ages.Revise(this, master, now);
        return part;
    }

    private T Begin<T>() where T : class, new()
    {
        var part = new T();
        if (part is IBegins begins) begins.Begin(this, master, now);
        return part;
    }
}

/// <summary>A part of a player's state that isn't empty at first.</summary>
internal interface IBegins
{
    void Begin(Player player, Master master, long now);
}

/// <summary>
/// A part of a player's state that may have been kept under another clock, or beside other tables. What is no longer so is put right before
/// anybody sees it, and nothing is thrown away that may be so again.
/// </summary>
internal interface IAges
{
    void Revise(Player player, Master master, long now);
}

/// <summary>What a player owns or is. When it is damaged, he begins anew with all else; of other parts, only they do.</summary>
internal interface IEssential;
