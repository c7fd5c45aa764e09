using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace QIR.CORVANTE;

/// <summary>
/// Writes objects as JSON by nothing but their public fields: those of base classes first, then in the order of declaration. What a text
/// lacks keeps its first value, and what no field takes is passed over.
/// </summary>
public static class FieldJson
{
    private static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepFields } },
    };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, options);

    /// <summary>None where the text says null; a text that is no such object is a <see cref="JsonException"/>.</summary>
    public static T? Read<T>(string text) => JsonSerializer.Deserialize<T>(text, options);

    private static void KeepFields(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;
        var fields = type.Properties.Where(property => property.AttributeProvider is FieldInfo)
            .OrderBy(property => DepthOf(((FieldInfo)property.AttributeProvider!).DeclaringType)).ToArray();
        type.Properties.Clear();
        foreach (var field in fields) type.Properties.Add(field);
    }

    private static int DepthOf(Type? type) => type is null ? 0 : 1 + DepthOf(type.BaseType);
}
