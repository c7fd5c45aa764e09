using System.Collections;
using System.Reflection;

namespace Tivane.Engine;

/// <summary>A field or property that files set by its name.</summary>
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

    /// <summary>The class relies on an object, component or template there, by a field that can't be null.</summary>
    public bool IsNeeded => @field is not null && (Type == typeof(Template) || SceneValueType.Of(Type).Kind == ValueKind.Reference)
        && new NullabilityInfoContext().Create(@field).WriteState == NullabilityState.NotNull;

    public bool CanRead => property?.CanRead ?? true;

    public object? Get(object target) =>
        field is not null ? field.GetValue(target) : property!.GetValue(target, BindingFlags.DoNotWrapExceptions, null, null, null);

    /// <summary>A list that can't be replaced is filled instead.</summary>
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
