using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

namespace QIR.CORVANTE;

/// <summary>
/// Serialises objects to JSON by their public fields only: those of base classes first, then in the order of declaration. Null strings and objects
/// are written as empty ones. When reading, fields missing in the JSON keep their initial values, and unknown ones are ignored.
/// </summary>
public static class FieldJson
{
    private static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new NullAsEmptyText() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { KeepFields } },
    };

    public static string Write<T>(T value) => JsonSerializer.Serialize(value, options);

    /// <summary>Serialises an object with the fields of its run-time class, even if the variable has a base type.</summary>
    public static string WriteObject(object value) => JsonSerializer.Serialize(value, value.GetType(), options);

    /// <summary>
    /// Returns null when the text is the JSON value null. Throws a <see cref="JsonException"/> when it isn't valid JSON for this type.
    /// </summary>
    public static T? Read<T>(string text) => JsonSerializer.Deserialize<T>(text, options);

    public static T? Read<T>(ReadOnlySpan<byte> text) => JsonSerializer.Deserialize<T>(text, options);

    public static object? Read(string text, Type type) => JsonSerializer.Deserialize(text, type, options);

    /// <summary>
    /// Prepares the serialisation of classes. Without it, the first object of a class takes up to 10 ms. Can be called on any thread.
    /// </summary>
    public static void Prepare(IEnumerable<Type> types)
    {
        foreach (var type in types) options.GetTypeInfo(type);
    }

    private static void KeepFields(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;
        var fields = type.Properties.Where(property => property.AttributeProvider is FieldInfo)
            .OrderBy(property => DepthOf(((FieldInfo)property.AttributeProvider!).DeclaringType)).ToArray();
        type.Properties.Clear();
        foreach (var field in fields)
        {
            if (field.PropertyType.GetConstructor(Type.EmptyTypes) is not null) NeverNull(field);
            type.Properties.Add(field);
        }
    }

    private static void NeverNull(JsonPropertyInfo field)
    {
        if (field.Get is { } get) field.Get = owner => get(owner) ?? Activator.CreateInstance(field.PropertyType);
        if (field.Set is { } set)
            field.Set = (owner, value) =>
            {
                if (value is not null) set(owner, value);
            };
    }

    private static int DepthOf(Type? type) => type is null ? 0 : 1 + DepthOf(type.BaseType);

    /// <summary>Reads and writes null strings as empty ones.</summary>
    private sealed class NullAsEmptyText : JsonConverter<string>
    {
        public override bool HandleNull => true;

        public override string Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString() ?? "";

        public override void Write(Utf8JsonWriter writer, string? value, JsonSerializerOptions options) =>
            writer.WriteStringValue(value ?? "");
    }
}
