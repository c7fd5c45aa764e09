using System.Collections;
using System.Reflection;

namespace Tivane.Engine;

/// <summary>A field or property of a class that scene files can set by its name.</summary>
internal sealed class SceneMember
{
    private readonly FieldInfo? fieldInfo;
    private readonly PropertyInfo? propertyInfo;

    public SceneMember(MemberInfo member)
    {
        fieldInfo = member as FieldInfo;
        propertyInfo = member as PropertyInfo;
        Name = member.Name;
        Type = fieldInfo?.FieldType ?? propertyInfo!.PropertyType;
    }

    public string Name { get; }

    public Type Type { get; }

    public bool IsEvent => typeof(ISceneEvent).IsAssignableFrom(Type);

    /// <summary>
    /// Whether this is a field that refers to an object, component or template and isn't nullable. The class then uses it without a null check, so a
    /// file has to set it. Properties aren't checked: for them, this is always false.
    /// </summary>
    public bool IsNeeded => fieldInfo is not null && (Type == typeof(Template) || SceneValueType.Of(Type).Kind == ValueKind.Reference)
        && new NullabilityInfoContext().Create(fieldInfo).WriteState == NullabilityState.NotNull;

    public bool CanRead => propertyInfo?.CanRead ?? true;

    public object? Get(object target) =>
        fieldInfo is not null ? fieldInfo.GetValue(target) : propertyInfo!.GetValue(target, BindingFlags.DoNotWrapExceptions, null, null, null);

    /// <summary>Sets the field or property. A list property without a setter keeps its list, which gets the new items.</summary>
    public void Set(object target, object? value)
    {
        if (fieldInfo is not null) fieldInfo.SetValue(target, value);
        else if (propertyInfo!.CanWrite) propertyInfo.SetValue(target, value, BindingFlags.DoNotWrapExceptions, null, null, null);
        else if (Get(target) is IList list && value is IList items)
        {
            list.Clear();
            foreach (var item in items) list.Add(item);
        }
    }
}
