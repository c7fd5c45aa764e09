using System.Collections;

namespace Tivane;

/// <summary>Base of all records that are lists, whatever the class of their elements is.</summary>
public abstract class BaseList : BaseStruct
{
    public abstract int Count { get; }

    public abstract BaseStruct this[int index] { get; set; }

    public abstract IEnumerator GetEnumerator();

    /// <summary>Removes every element that has the same key as the given record. Returns whether there was one.</summary>
    public abstract bool Remove(BaseStruct record);

    public abstract void Add(BaseStruct record);
}

public abstract class BaseList<T> : BaseList where T : BaseStruct
{
    public List<T> ListData = [];

    public override int Count => ListData.Count;

    public override BaseStruct this[int index]
    {
        get => ListData[index];
        set => ListData[index] = (T)value;
    }

    public override IEnumerator GetEnumerator() => ListData.GetEnumerator();

    public override bool Remove(BaseStruct record) => ListData.RemoveAll(element => element.Key == record.Key) > 0;

    public override void Add(BaseStruct record) => ListData.Add((T)record);
}
