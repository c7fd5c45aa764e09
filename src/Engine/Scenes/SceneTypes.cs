using System.Reflection;

namespace Tivane.Engine;

/// <summary>
/// Finds component and settings classes by the names written in text files. If several classes share a name, files write it with its namespace.
/// </summary>
public static class SceneTypes
{
    private static readonly Lock gate = new();
    private static readonly HashSet<Assembly> registered = [typeof(SceneTypes).Assembly];
    private static readonly Queue<Assembly> unread = new(registered);
    private static readonly Dictionary<string, List<Type>> types = [];

    /// <summary>Adds an assembly whose classes files may name. Its types are read only when the first class is looked up.</summary>
    public static void Register(Assembly assembly)
    {
        lock (gate)
            if (registered.Add(assembly)) unread.Enqueue(assembly);
    }

    /// <summary>
    /// Returns all classes that derive from <paramref name="kind"/> and have this name, with or without namespace. If there are several, the name is
    /// ambiguous and the caller has to report an error.
    /// </summary>
    public static IReadOnlyList<Type> Find(string name, Type kind)
    {
        lock (gate)
        {
            ReadAssemblies();
            var simpleName = name[(name.LastIndexOf('.') + 1)..];
            if (!types.TryGetValue(simpleName, out var sameName)) return [];
            return sameName.FindAll(type => type.IsSubclassOf(kind) && (name == simpleName || name == type.FullName));
        }
    }

    /// <summary>Whether a class of this name exists that files can't use, because it is abstract or of another kind. For error messages.</summary>
    internal static bool HasOther(string name)
    {
        lock (gate) return registered.Any(assembly => assembly.GetTypes().Any(type => type is { IsClass: true, IsNested: false } && type.Name == name));
    }

    internal static IReadOnlyList<string> NamesOf(Type kind)
    {
        lock (gate)
        {
            ReadAssemblies();
            return [.. types.Where(item => item.Value.Exists(type => type.IsSubclassOf(kind))).Select(item => item.Key)];
        }
    }

    private static void ReadAssemblies()
    {
        while (unread.TryDequeue(out var assembly))
            foreach (var type in assembly.GetTypes())
            {
                if (type.IsAbstract || type.ContainsGenericParameters) continue;
                if (!type.IsSubclassOf(typeof(Component)) && !type.IsSubclassOf(typeof(DataAsset))) continue;
                if (!types.TryGetValue(type.Name, out var sameName)) types[type.Name] = sameName = [];
                sameName.Add(type);
            }
    }
}
