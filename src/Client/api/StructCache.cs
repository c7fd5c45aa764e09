namespace Tivane;

/// <summary>
/// The latest record of each class that the server has sent. It keeps the very objects that arrive: who changes one that he read changes it
/// for everybody. Lists are kept up to date element by element.
/// </summary>
public sealed class StructCache : CacheBase<BaseStruct>
{
    public static string GetKey<T>() where T : BaseStruct => GetKey(typeof(T));

    public T? Get<T>() where T : BaseStruct => (T?)Get(GetKey<T>());

    public void Set<T>(T record) where T : BaseStruct => Set(GetKey<T>(), record);

    public void Remove<T>() where T : BaseStruct => Remove(GetKey<T>());

    /// <summary>Takes in a record that has arrived. The first list of its class is kept as it came.</summary>
    public void Update(BaseStruct record)
    {
        var key = GetKey(record.GetType());
        if (record is BaseList list && Get(key) is BaseList cached)
            for (var i = 0; i < list.Count; i++) UpdateInList(list[i], cached);
        else if (record is not BaseList && record.StatusCode == StatusCode.Delete) Remove(key);
        else Set(key, record);
    }

    /// <summary>
    /// Takes in an element that has arrived by itself. Without its list it is dropped: kept alone, it would pass for the whole list later.
    /// </summary>
    public void UpdateInList(Type listType, BaseStruct element)
    {
        if (Get(GetKey(listType)) is BaseList cached) UpdateInList(element, cached);
    }

    private static string GetKey(Type type) => type.FullName!;

    private static void UpdateInList(BaseStruct element, BaseList list)
    {
        if (element.StatusCode == StatusCode.Delete)
        {
            list.Remove(element);
            return;
        }
        var key = element.Key;
        for (var i = 0; i < list.Count; i++)
        {
            if (list[i].Key != key) continue;
            list[i] = element;
            return;
        }
        list.Add(element);
    }
}
