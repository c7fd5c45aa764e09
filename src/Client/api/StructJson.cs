using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Tivane;

/// <summary>The JSON of records: their public fields alone, those of the base classes first, and never a null.</summary>
public static class StructJson
{
    private static readonly JsonSerializerOptions options = new()
    {
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { UseFields } },
    };

    public static string Write(object record) => JsonSerializer.Serialize(record, record.GetType(), options);

    /// <exception cref="JsonException">The text is not such a record.</exception>
    public static object? Read(string json, Type type) => JsonSerializer.Deserialize(json, type, options);

    public static T? Read<T>(ReadOnlySpan<byte> json) => JsonSerializer.Deserialize<T>(json, options);

    private static void UseFields(JsonTypeInfo info)
    {
        if (info.Kind != JsonTypeInfoKind.Object) return;
        info.Properties.Clear();
        foreach (var field in FieldsOf(info.Type))
        {
            var property = info.CreateJsonPropertyInfo(field.FieldType, field.Name);
            property.Get = record => field.GetValue(record) ?? Empty(field.FieldType);
            property.Set = (record, value) =>
            {
                if (value is not null) field.SetValue(record, value);
            };
            info.Properties.Add(property);
        }
    }

    private static IEnumerable<FieldInfo> FieldsOf(Type type) =>
        (type.BaseType is { } parent ? FieldsOf(parent) : []).Concat(type.GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly));

    private static object? Empty(Type type) => type == typeof(string) ? "" : Activator.CreateInstance(type, nonPublic: true);
}
