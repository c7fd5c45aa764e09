namespace Tivane.SampleServer;

/// <summary>
/// One player's state, in parts that belong to the areas of the game: each is an ordinary class, and is made when it is first asked for.
/// </summary>
internal sealed class Player(string userId, Work work, Master master, long now)
{
    public string UserId => userId;

    public T Of<T>() where T : class, new()
    {
        var key = $"player/{userId}/{typeof(T).Name}";
        return work.Find<T>(key) ?? work.Put(key, Begin<T>());
    }

    private T Begin<T>() where T : class, new()
    {
        var part = new T();
        if (part is IBegins begins) begins.Begin(master, now);
        return part;
    }
}

/// <summary>A part of a player's state that isn't empty at first.</summary>
internal interface IBegins
{
    void Begin(Master master, long now);
}
