using System.Text.Json;
using System.Text.Json.Serialization.Metadata;
using System.Text.RegularExpressions;

namespace Tivane.SampleServer;

/// <summary>
/// What can still be read of a damaged document. An entry of its lists that can't be is passed over, as a field of its own is; all else stays.
/// </summary>
internal static class Remains
{
    /// <summary>The depth at which entries lie: in the lists of a document's fields.</summary>
    private const int Entries = 2;

    private const string Marks = "\",:{}[]";

    /// <summary>
    /// In place of a mark that ends a text too early. Whoever asks for a document as a whole knows by himself how to read it with one wrong letter.
    /// </summary>
    private const string AnyLetter = "0";

    /// <summary>Nothing when nothing is left.</summary>
    /// <param name="isDivisible">Whether a part of the document is better than none.</param>
    /// <param name="isWhole">Whether nothing was wrong with it.</param>
    public static T? Read<T>(string text, JsonSerializerOptions options, bool isDivisible, out bool isWhole) where T : class
    {
        // Whatever isn't ASCII was written as such: now a letter is a byte.
        var left = MendNames(Regex.Replace(text, "[^ -~]", "?"), options.GetTypeInfo(typeof(T)));
        isWhole = left == text;
        T? value;
        while (Reach(left, options, out value) is var end && value is null && left != "{}")
        {
            isWhole = false;
            left = MendMark<T>(left, end, options, Marks) ?? (isDivisible ? Cut<T>(left, end, options) : MendMark<T>(left, end, options, AnyLetter) ?? "{}");
        }
        return left == "{}" ? null : value;
    }

    /// <summary>Up to where it can be read.</summary>
    private static int Reach<T>(string text, JsonSerializerOptions options, out T? value) where T : class
    {
        value = null;
        try
        {
            value = JsonSerializer.Deserialize<T>(text, options);
            return text.Length;
        }
        catch (JsonException exception)
        {
            return (int)Math.Min(text.Length, exception.BytePositionInLine ?? 0);
        }
    }

    /// <summary>A name with one wrong letter is still known by all the others.</summary>
    private static string MendNames(string text, JsonTypeInfo type)
    {
        var names = new HashSet<string>();
        AddNames(type, names);
        foreach (var name in names)
        {
            var nearly = string.Join('|', Enumerable.Range(1, name.Length + 1).Select(i => $"\"{name}\""[..i] + "." + $"\"{name}\""[(i + 1)..]));
            text = Regex.Replace(text, $"({nearly}):",
                match => names.Contains(match.Value[..^1].Trim('"')) && match.Value[^2] == '"' ? match.Value : $"\"{name}\":");
        }
        return text;
    }

    private static void AddNames(JsonTypeInfo type, HashSet<string> names)
    {
        foreach (var property in type.Properties)
            if (names.Add(property.Name)) AddNames(type.Options.GetTypeInfo(property.PropertyType), names);
        if (type.ElementType is { } element) AddNames(type.Options.GetTypeInfo(element), names);
    }

    /// <summary>
    /// With the right mark in place of a wrong one, all can be read. It shows at once, a little later, in the first entry behind it, or at the
    /// end of its value. What stands after a number may be a part of it.
    /// </summary>
    private static string? MendMark<T>(string text, int at, JsonSerializerOptions options, string marks) where T : class =>
        (from place in (int[])[at, at - 1, at - 2, at - 3, FindEntry(text, at, Entries).Start - 1, text[..at].LastIndexOf(':') + 1]
         where place >= 0 && place < text.Length
         from mark in marks
         where mark is '"' or '0' || place == 0 || !char.IsDigit(text[place - 1])
         let mended = $"{text[..place]}{mark}{text[(place + 1)..]}"
         where CanRead<T>(mended, options)
         select mended).FirstOrDefault();

    /// <summary>Takes out an entry, a field or all, whichever leaves the most that can be read.</summary>
    private static string Cut<T>(string text, int at, JsonSerializerOptions options) where T : class
    {
        var (best, leastLost) = ("{}", text.Length);
        for (var depth = Entries; depth > 0; depth--)
        {
            // What has closed it may be wrong itself.
            var (start, ends) = FindEntry(text, text[..at].TrimEnd(']', '}').Length, depth);
            if (text.Length - start < leastLost && CanRead<T>(text[..start] + ends, options)) (best, leastLost) = (text[..start] + ends, text.Length - start);
            for (var end = Math.Max(at, start + 1); end < text.Length && end - start < leastLost; end++)
            {
                if (!Marks.Contains(text[end]) && text[end - 1] != ',') continue;
                var rest = text[..start] + text[end..];
                var lost = text.Length - Reach<T>(rest, options, out var value);
                // Read to the end in vain, it lacks an end.
                if (lost < leastLost && (value is not null || lost > end - start)) (best, leastLost) = (rest, lost);
            }
        }
        return best;
    }

    private static bool CanRead<T>(string text, JsonSerializerOptions options) where T : class =>
        Reach<T>(text, options, out var value) > 0 && value is not null;

    /// <summary>Where the entry begins in which something is wrong, at most so deep, and what closes all that is open around it.</summary>
    private static (int Start, string Ends) FindEntry(string text, int at, int deepest)
    {
        var (depth, isQuoted, starts, ends) = (0, false, new int[deepest + 1], new string[deepest + 1]);
        for (var i = 0; i < at; i++)
        {
            if (text[i] == '"') isQuoted = !isQuoted;
            if (isQuoted) continue;
            if (text[i] is '{' or '[' && ++depth <= deepest) (starts[depth], ends[depth]) = (i + 1, (text[i] == '{' ? "}" : "]") + ends[depth - 1]);
            else if (text[i] is '}' or ']') depth--;
            else if (text[i] == ',' && depth > 0 && depth <= deepest) starts[depth] = i + 1;
        }
        var level = Math.Clamp(depth, 0, deepest);
        return (starts[level], ends[level] ?? "{}");
    }
}
