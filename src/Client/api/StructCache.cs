namespace Tivane;

/// <summary>
/// Stores the newest record of each class that the server has sent. Lists are updated element by element. The cache returns the stored objects
/// themselves, not copies, so changing one changes it for all code.
/// </summary>
public sealed class StructCache : CacheBase<BaseStruct>
{
    public static string GetKey<T>() where T : BaseStruct => GetKey(typeof(T));

    public T? Get<T>() where T : BaseStruct => (T?)Get(GetKey<T>());

    public void Set<T>(T record) where T : BaseStruct => Set(GetKey<T>(), record);

    public void Remove<T>() where T : BaseStruct => Remove(GetKey<T>());

    /// <summary>
    /// Stores a record that has arrived from the server. The elements of a list are merged into the cached list of the same class, if there is one.
    /// </summary>
    public void Update(BaseStruct record)
    {
        var key = GetKey(record.GetType());
        if (record is BaseList list && Get(key) is BaseList cached)
            for (var i = 0; i < list.Count; i++) UpdateInList(list[i], cached);
        else if (record is not BaseList && record.StatusCode == StatusCode.Delete) Remove(key);
        else Set(key, record);
    }

    /// <summary>
    /// Updates the cached list with an element that has arrived without its list. If the list isn't cached, the element is ignored: a list with only
    /// this element would look complete.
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
