using System.Reflection;

namespace Tivane;

/// <summary>Finds the class of a record by the name that is sent with it. New record classes are found automatically.</summary>
public static class StructTypes
{
    private static readonly Dictionary<string, Type> types = [];

    static StructTypes() => Register(typeof(BaseStruct).Assembly);

    public static IReadOnlyCollection<Type> All => types.Values;

    public static Type? Find(string name) => types.GetValueOrDefault(name);

    public static void Register(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
            if (type.IsSubclassOf(typeof(BaseStruct)) && type is { IsAbstract: false, IsGenericType: false }) types.TryAdd(type.Name, type);
    }
}
