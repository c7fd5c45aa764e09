using System.Collections.Concurrent;
using System.Reflection;

namespace Tivane.Engine;

/// <summary>The members and methods of a class that scene files can use. Reflection runs once for each class; the result is cached.</summary>
internal sealed class SceneClass
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, SceneClass> known = [];

    private readonly Dictionary<string, SceneMember> members = [];
    private readonly ConcurrentDictionary<string, List<MethodInfo>> methods = [];

    private SceneClass(Type type)
    {
        Type = type;
        // In records (classes that are neither components nor assets), files can set all public fields, without [FromScene].
        var isRecord = !type.IsSubclassOf(typeof(Component)) && !type.IsSubclassOf(typeof(Asset));
        for (var at = type; at is not null && at != typeof(object); at = at.BaseType)
            foreach (var member in at.GetMembers(Declared))
                if (member.IsDefined(typeof(FromSceneAttribute)) || isRecord && IsSettable(member)) members.TryAdd(member.Name, new(member));
        Required = [.. type.GetCustomAttributes<RequiresAttribute>(true).Select(requires => requires.Component)];
    }

    public Type Type { get; }

    public string Name => Type.Name;

    /// <summary>Component classes that must be on the same object.</summary>
    public IReadOnlyList<Type> Required { get; }

    public IReadOnlyCollection<SceneMember> Members => members.Values;

    public static SceneClass Of(Type type) => known.GetOrAdd(type, static type => new(type));

    /// <summary>Returns the member of exactly this name, or else one whose name differs only in capitals.</summary>
    public SceneMember? Find(string name) => members.GetValueOrDefault(name)
        ?? members.Values.FirstOrDefault(member => member.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>All methods of the class and its base classes, private ones included.</summary>
    public IEnumerable<MethodInfo> Methods()
    {
        for (var at = Type; at is not null && at != typeof(object); at = at.BaseType)
            foreach (var method in at.GetMethods(Declared)) yield return method;
    }

    /// <summary>Returns all overloads of a method, or the setter of the property of this name.</summary>
    public List<MethodInfo> Methods(string name) =>
        methods.GetOrAdd(name, name => [.. Methods().Where(method => method.Name == name || method.Name == "set_" + name)]);

    /// <summary>
    /// Whether the class has a field or property of this name, even one without [FromScene]. Lets an error message say that only this mark is
    /// missing.
    /// </summary>
    public bool HasMember(string name)
    {
        for (var at = Type; at is not null && at != typeof(object); at = at.BaseType)
            if (at.GetMember(name, MemberTypes.Field | MemberTypes.Property, Declared | BindingFlags.IgnoreCase).Length > 0) return true;
        return false;
    }

    private static bool IsSettable(MemberInfo member) => member switch
    {
        FieldInfo field => field is { IsPublic: true, IsInitOnly: false },
        PropertyInfo property => property.SetMethod is { IsPublic: true } && property.GetIndexParameters().Length == 0,
        _ => false,
    };
}
