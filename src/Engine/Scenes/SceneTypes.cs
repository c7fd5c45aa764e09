using System.Reflection;

namespace Tivane.Engine;

/// <summary>The classes that text files can name: components and records of settings. Where several share a name, files write it with the namespace.</summary>
public static class SceneTypes
{
    private static readonly Lock gate = new();
    private static readonly HashSet<Assembly> registered = [typeof(SceneTypes).Assembly];
    private static readonly Queue<Assembly> unread = new(registered);
    private static readonly Dictionary<string, List<Type>> types = [];

    /// <summary>Makes an assembly's classes known. It is looked through when the first file is read, not now.</summary>
    public static void Register(Assembly assembly)
    {
        lock (gate)
            if (registered.Add(assembly)) unread.Enqueue(assembly);
    }

    /// <summary>
    /// All classes of a name below a base class, or the one of a full name with its namespace; more than one is a mistake that whoever uses the
    /// name must hear of.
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

    /// <summary>For messages: whether there is a class of that name which files can't use.</summary>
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
