/*
 * Stores objects by string key; Get returns null for an unknown key, and Set replaces an existing
 * entry.
 */
namespace Tivane;

public class CacheBase<T> where T : class
{
    private readonly Dictionary<string, T> storage = [];

    public T? Get(string key) => storage.GetValueOrDefault(key);

    public void Set(string key, T value) => storage[key] = value;

    public void Remove(string key) => storage.Remove(key);

    public void Clear() => storage.Clear();
}
