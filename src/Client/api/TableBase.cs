namespace Tivane;

/// <summary>
/// A list of key-value pairs from a scene file, which can also be read as a dictionary. The dictionary is created when it is first used.
/// </summary>
public class TableBase<Type, TKey, TValue> where Type : KeyAndValue<TKey, TValue> where TKey : notnull
{
    [FromScene] private List<Type> list = [];
    private Dictionary<TKey, TValue>? table;

    public List<Type> GetList() => list;

    /// <exception cref="ArgumentException">Two entries have the same key.</exception>
    public Dictionary<TKey, TValue> GetTable() => table ??= list.ToDictionary(pair => pair.Key, pair => pair.Value);
}
