/*
 * Makes a new array or list on every call, its items made for the same tree, so no two builds
 * share a collection.
 */
using System.Collections;

namespace Tivane.Engine;

internal sealed class ListValue(Type type, Type itemType, IReadOnlyList<NodeValue> items) : NodeValue
{
    /// <summary>
    /// Null for an array type such as int[]; any other type gets a List of itemType, which the
    /// member must accept.
    /// </summary>
    private readonly Type? listType = type.IsArray ? null : typeof(List<>).MakeGenericType(itemType);

    public override object Make(BuiltTree tree)
    {
        if (listType is null)
        {
            var array = Array.CreateInstance(itemType, items.Count);
            for (var i = 0; i < items.Count; i++) array.SetValue(items[i].Make(tree), i);
            return array;
        }
        var list = (IList)Activator.CreateInstance(listType)!;
        foreach (var item in items) list.Add(item.Make(tree));
        return list;
    }

    public override void Preload()
    {
        foreach (var item in items) item.Preload();
    }
}
