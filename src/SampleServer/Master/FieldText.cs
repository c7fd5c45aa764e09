using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text.Json;
using System.Text.Json.Serialization;
using Tivane.Engine;

namespace Tivane.SampleServer;

/// <summary>
/// Converts values in the server's text files to the types of fields: numbers, names and texts are written as they are, lists as words with spaces
/// between them. <see cref="Period"/>, <see cref="CalendarMonth"/> and <see cref="Amount"/> have formats of their own; everything else is JSON.
/// </summary>
internal static class FieldText
{
    private static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <exception cref="FormatException">The class has no field of this name.</exception>
    public static FieldInfo Field(Type type, string name)
    {
        if (type.GetField(name) is { } field) return field;
        var hint = NearestName.HintOr(".", name, type.GetFields().Select(static field => field.Name));
        throw new FormatException($"{type.Name} has no field '{name}'{hint}");
    }

    /// <exception cref="FormatException">The text can't be converted to this type.</exception>
    public static object Read(Type type, string text)
    {
        if (type == typeof(string)) return text;
        if (type == typeof(List<string>)) return Words(text).ToList();
        if (type == typeof(Period)) return Period.Read(text);
        if (type == typeof(CalendarMonth)) return CalendarMonth.Read(text);
        if (type.IsSubclassOf(typeof(Amount))) return Amount.Read(type, text);
        if (type.IsAssignableTo(typeof(IEnumerable<Amount>)))
        {
            var amounts = (IList)Activator.CreateInstance(type)!;
            foreach (var word in Words(text)) amounts.Add(Amount.Read(type.GenericTypeArguments[0], word));
            return amounts;
        }
        if (type.IsEnum) return Enum.TryParse(type, text, out var value) ? value : throw Wrong($"one of {string.Join(", ", Enum.GetNames(type))}");
        try
        {
            if (type.IsPrimitive) return Convert.ChangeType(text, type, CultureInfo.InvariantCulture);
        }
        catch (Exception exception) when (exception is FormatException or OverflowException)
        {
            throw Wrong(type == typeof(bool) ? "true or false" : "a number");
        }
        try
        {
            var json = text.StartsWith('{') || text.StartsWith('[') ? text : JsonSerializer.Serialize(Words(text));
            return JsonSerializer.Deserialize(json, type, options)!;
        }
        catch (JsonException exception)
        {
            throw Wrong($"words with spaces between them, or JSON such as [1, 2] or {{\"101\": 5}} ({exception.Message})");
        }

        FormatException Wrong(string wanted) => new($"'{text}' is not what belongs here: {wanted}.");
    }

    private static string[] Words(string text) => text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
