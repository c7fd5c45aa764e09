using System.Collections;

namespace Tivane.Engine;

internal sealed class ListValue(Type type, Type itemType, IReadOnlyList<NodeValue> items) : NodeValue
{
    private readonly Type listType = typeof(List<>).MakeGenericType(itemType);

    /// <summary>What a list, an array or a list interface holds; none for any other type.</summary>
    public static Type? ItemTypeOf(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        if (!type.IsGenericType || type.GetGenericArguments() is not [var item]) return null;
        return type.IsAssignableFrom(typeof(List<>).MakeGenericType(item)) ? item : null;
    }

    public override object Make(BuiltTree tree)
    {
        if (type.IsArray)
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
