namespace Tivane.Engine;

/// <summary>
/// Reuses objects instead of allocating new ones, so that busy screens cause no garbage collection. When all are in use, it logs a warning and
/// allocates more.
/// </summary>
internal sealed class Pool<T>(string name) where T : IPooled, new()
{
    private const int LeastGrowth = 32;

    private readonly Stack<T> free = [];
    private int size;

    public void Prepare(int count)
    {
        free.EnsureCapacity(count);
        for (; size < count; size++) Return(new());
    }

    public T Take()
    {
        if (free.Count == 0)
        {
            if (size > 0) Game.Log.Warning($"More than {size} {name} at once. Are some never cancelled? If all are needed, prepare more of them at the start.");
            Prepare(size + Math.Max(LeastGrowth, size));
        }
        return free.Pop();
    }

    public void Return(T used)
    {
        used.Reset();
        free.Push(used);
    }
}
