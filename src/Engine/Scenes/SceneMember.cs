using System.Collections;
using System.Reflection;

namespace Tivane.Engine;

/// <summary>A field or property of a class that scene files can set by its name.</summary>
internal sealed class SceneMember
{
    private readonly FieldInfo? field;
    private readonly PropertyInfo? property;

    public SceneMember(MemberInfo member)
    {
        field = member as FieldInfo;
        property = member as PropertyInfo;
        Name = member.Name;
        Type = field?.FieldType ?? property!.PropertyType;
    }

    public string Name { get; }

    public Type Type { get; }

    public bool IsEvent => typeof(ISceneEvent).IsAssignableFrom(Type);

    /// <summary>
    /// Whether the field refers to an object, component or template and isn't nullable. The class then uses it without a null check, so a file has to
    /// set it.
    /// </summary>
    public bool IsNeeded => @field is not null && (Type == typeof(Template) || SceneValueType.Of(Type).Kind == ValueKind.Reference)
        && new NullabilityInfoContext().Create(@field).WriteState == NullabilityState.NotNull;

    public bool CanRead => property?.CanRead ?? true;

    public object? Get(object target) =>
        field is not null ? field.GetValue(target) : property!.GetValue(target, BindingFlags.DoNotWrapExceptions, null, null, null);

    /// <summary>Sets the field or property. A list property without a setter keeps its list, which gets the new items.</summary>
    public void Set(object target, object? value)
    {
        if (field is not null) field.SetValue(target, value);
        else if (property!.CanWrite) property.SetValue(target, value, BindingFlags.DoNotWrapExceptions, null, null, null);
        else if (Get(target) is IList list && value is IList items)
        {
            list.Clear();
            foreach (var item in items) list.Add(item);
        }
    }
}
