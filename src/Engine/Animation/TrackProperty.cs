using System.Collections.Concurrent;
using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// A property that animation files can change: an object's position, size, alpha or active flag, or a field of one of its components.
/// </summary>
internal sealed class TrackProperty
{
    private static readonly Dictionary<string, TrackProperty> ofObjects = new TrackProperty[]
    {
        new("pos", NumberAccess.Position, static text => new(SceneValue.Parse<Vector3>(text), 0)),
        new("x", NumberAccess.X, ReadNumber),
        new("y", NumberAccess.Y, ReadNumber),
        new("rot", NumberAccess.Angles, static text => new(SceneValue.ParseAngles(text), 0)),
        new("scale", NumberAccess.Scale, static text => new(Placement.ReadScale(text), 0)),
        new("size", NumberAccess.Size, static text => new(SceneValue.Parse<Vector2>(text), 0, 0)),
        new("alpha", NumberAccess.Alpha, ReadNumber) { Owners = NumberAccess.WithAlpha },
        new("active"),
    }.ToDictionary(property => property.Name);

    private static readonly ConcurrentDictionary<string, TrackProperty> ofComponents = [];

    /// <summary>Access to the property as numbers; null if its values can't be interpolated.</summary>
    private readonly NumberAccess? numbers;

    /// <summary>
    /// Parses a value as written in animation files. Null for component fields and the active flag, which are parsed according to their type.
    /// </summary>
    private readonly Func<string, Vector4>? read;
    private readonly SceneMember? member;

    private TrackProperty(string name, NumberAccess? numbers = null, Func<string, Vector4>? read = null) =>
        (Name, this.numbers, this.read) = (name, numbers, read);

    private TrackProperty(Type owner, SceneMember member) : this($"{owner.Name}.{member.Name}", NumberAccess.Of(member)) =>
        (this.member, Owners) = (member, [owner]);

    public string Name { get; }

    /// <summary>
    /// The component types that have this property; the first one found on an object is animated. Empty for properties that every object has.
    /// </summary>
    public Type[] Owners { get; private init; } = [];

    public string OwnerNames => string.Join(" or ", Owners.Select(owner => owner.Name));

    /// <summary>Whether this property is the object's active flag.</summary>
    public bool IsActiveFlag => numbers is null && member is null;

    /// <summary>
    /// Finds a property by its name in animation files, such as "pos" or "Image.color". For an unknown name, the message of the exception lists what
    /// is possible.
    /// </summary>
    public static TrackProperty Find(string name)
    {
        if (ofObjects.TryGetValue(name, out var ofObject)) return ofObject;
        if (name.Split('.') is not [var component, var field])
        {
            var hint = NearestName.Hint(name, ofObjects.Keys);
            throw SceneValue.Wrong(name, $"one of {string.Join(", ", ofObjects.Keys)}, or a field such as Image.color{hint}");
        }
        if (SceneTypes.Find(component, typeof(Component)) is not [var type, ..])
            throw new FormatException($"there is no Component '{component}'{NearestName.Hint(component, SceneTypes.NamesOf(typeof(Component)))}");
        var owner = SceneClass.Of(type);
        var member = owner.Find(field) ?? throw new FormatException(FieldReader.UnknownField(owner, field));
        if (member.IsEvent || !member.CanRead || SceneValueType.Of(member.Type).Kind is not (ValueKind.Plain or ValueKind.Asset))
            throw new FormatException($"{type.Name} {field} is nothing that can change over time");
        return ofComponents.GetOrAdd($"{type.Name}.{member.Name}", _ => new(type, member));
    }

    /// <param name="text">The value, written as in scene files.</param>
    /// <param name="readField">Parses a text as a value of the given type.</param>
    public AnimatedValue Read(string text, Func<Type, string, object?> readField)
    {
        if (read is not null) return new(read(text));
        var value = readField(member?.Type ?? typeof(bool), text);
        return numbers is not null && value is not null ? new(NumberAccess.NumbersOf(value)) : new(default, value);
    }

    /// <summary>Returns the component or transform whose value is animated; null if the object lacks the component.</summary>
    public object? FindOwner(SceneObject sceneObject)
    {
        foreach (var type in Owners)
            if (sceneObject.Get(type) is { } found) return found;
        return Owners.Length == 0 ? sceneObject.Transform : null;
    }

    /// <summary>Whether an object, as written in a scene file, has this property.</summary>
    public bool IsOn(ObjectNode node) =>
        Owners.Length == 0 || node.Components.Exists(component => Array.Exists(Owners, owner => component.Class.Type.IsAssignableTo(owner)));

    public AnimatedValue Get(object owner) =>
        numbers is not null ? new(numbers.Read(owner)) :
        new(default, member is not null ? member.Get(owner) : ((Transform)owner).Object.Active);

    public void Set(object owner, in AnimatedValue value)
    {
        if (numbers is not null) numbers.Write(owner, value.Numbers);
        else if (member is not null) member.Set(owner, value.Discrete);
        else ((Transform)owner).Object.Active = (bool)value.Discrete!;
    }

    private static Vector4 ReadNumber(string text) => new(SceneValue.Parse<float>(text), 0, 0, 0);
}
