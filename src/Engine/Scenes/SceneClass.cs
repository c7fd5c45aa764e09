using System.Collections.Concurrent;
using System.Reflection;

namespace Tivane.Engine;

/// <summary>What files can set in a class, looked up once for each class.</summary>
internal sealed class SceneClass
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, SceneClass> known = [];

    private readonly Dictionary<string, SceneMember> members = [];
    private readonly ConcurrentDictionary<string, List<MethodInfo>> methods = [];

    private SceneClass(Type type)
    {
        Type = type;
        // A record exists to be written in files, so its public fields need no mark.
        var isRecord = !type.IsSubclassOf(typeof(Component)) && !type.IsSubclassOf(typeof(Asset));
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType)
            foreach (var member in at.GetMembers(Declared))
                if (member.IsDefined(typeof(FromSceneAttribute)) || isRecord && IsOpen(member)) members.TryAdd(member.Name, new(member));
        Required = [.. type.GetCustomAttributes<RequiresAttribute>(true).Select(requires => requires.Component)];
    }

    public Type Type { get; }

    public string Name => Type.Name;

    /// <summary>Components that must be on the same object.</summary>
    public IReadOnlyList<Type> Required { get; }

    public IReadOnlyCollection<SceneMember> Members => members.Values;

    public static SceneClass Of(Type type) => known.GetOrAdd(type, static type => new(type));

    /// <summary>By its exact name, or else by one that differs only in capitals.</summary>
    public SceneMember? Find(string name) => members.GetValueOrDefault(name)
        ?? members.Values.FirstOrDefault(member => member.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Also the private ones of base classes.</summary>
    public IEnumerable<MethodInfo> Methods()
    {
        for (var at = Type; at is not null && at != typeof(object); at = at.BaseType)
            foreach (var method in at.GetMethods(Declared)) yield return method;
    }

    /// <summary>Methods of a name, or what sets a property of that name.</summary>
    public List<MethodInfo> Methods(string name) =>
        methods.GetOrAdd(name, name => [.. Methods().Where(method => method.Name == name || method.Name == "set_" + name)]);

    /// <summary>For messages: whether the class has such a member that lacks only its mark.</summary>
    public bool HasUnmarked(string name)
    {
        for (var at = Type; at is not null && at != typeof(object); at = at.BaseType)
            if (at.GetMember(name, MemberTypes.Field | MemberTypes.Property, Declared | BindingFlags.IgnoreCase).Length > 0) return true;
        return false;
    }

    private static bool IsOpen(MemberInfo member) => member switch
    {
        FieldInfo field => field is { IsPublic: true, IsInitOnly: false },
        PropertyInfo property => property.SetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0,
        _ => false,
    };
}
