namespace Tivane;

/// <summary>A list of pairs that is also read as a table. The table is made when it is first asked for.</summary>
public class TableBase<Type, TKey, TValue> where Type : KeyAndValue<TKey, TValue> where TKey : notnull
{
    [FromScene] private List<Type> list = [];
    private Dictionary<TKey, TValue>? table;

    public List<Type> GetList() => list;

    /// <exception cref="ArgumentException">Two entries have the same key.</exception>
    public Dictionary<TKey, TValue> GetTable() => table ??= list.ToDictionary(pair => pair.Key, pair => pair.Value);
}
