using System.Collections.Concurrent;

namespace Tivane.Engine;

/// <summary>Describes how values of a field's type are written in scene files. Computed once for each type and cached.</summary>
internal sealed class SceneValueType
{
    private static readonly ConcurrentDictionary<Type, SceneValueType> known = [];

    private SceneValueType(Type type)
    {
        Item = ItemOf(type);
        Kind = SceneValue.CanParse(type) ? ValueKind.Plain
            : Item is not null ? ValueKind.List
            : type.IsSubclassOf(typeof(Asset)) ? ValueKind.Asset
            : type == typeof(SceneObject) || type == typeof(Transform) || type.IsInterface || type.IsAssignableTo(typeof(Component)) ? ValueKind.Reference
            : ValueKind.Record;
    }

    public ValueKind Kind { get; }

    /// <summary>Type of the items if this is a list, an array or a list interface, otherwise null.</summary>
    public Type? Item { get; }

    public static SceneValueType Of(Type type) => known.GetOrAdd(type, static type => new(type));

    private static Type? ItemOf(Type type)
    {
        if (type.IsArray) return type.GetElementType();
        if (!type.IsGenericType || type.GetGenericArguments() is not [var item]) return null;
        return type.IsAssignableFrom(typeof(List<>).MakeGenericType(item)) ? item : null;
    }
}
