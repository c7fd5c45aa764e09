using System.Collections.Concurrent;
using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Tivane.Engine;

/// <summary>
/// Parses plain values (numbers, vectors, colours, enums, texts) as written in scene and animation files. Numbers are separated by spaces or commas.
/// A type with a static method <c>Parse(string)</c> can be written as a plain value too.
/// </summary>
public static class SceneValue
{
    /// <summary>The text that sets a field to null.</summary>
    public const string None = "none";

    private static readonly ConcurrentDictionary<Type, Func<string, object?>?> parsers = new()
    {
        [typeof(string)] = text => text,
        [typeof(bool)] = text => bool.TryParse(text, out var value) ? value : throw Wrong(text, "true or false"),
        [typeof(byte)] = text => Number<byte>(text, "a whole number from 0 to 255"),
        [typeof(short)] = text => Number<short>(text, "a whole number such as 3"),
        [typeof(int)] = text => Number<int>(text, "a whole number such as 3"),
        [typeof(uint)] = text => Number<uint>(text, "a whole number such as 3"),
        [typeof(long)] = text => Number<long>(text, "a whole number such as 3"),
        [typeof(ulong)] = text => Number<ulong>(text, "a whole number such as 3"),
        [typeof(float)] = text => Number<float>(text, "a number such as 1.5"),
        [typeof(double)] = text => Number<double>(text, "a number such as 1.5"),
        [typeof(decimal)] = text => Number<decimal>(text, "a number such as 1.5"),
        [typeof(Vector2)] = text =>
            Numbers(text, "two numbers such as 120 40, or one for both", 1, 2) is var n && n.Length == 1 ? new Vector2(n[0]) : new Vector2(n),
        [typeof(Vector3)] = text => Numbers(text, "two or three numbers such as 120 40 0, or one for all", 1, 2, 3) switch
        {
            [var all] => new Vector3(all),
            [var x, var y] => new Vector3(x, y, 0),
            var n => new Vector3(n),
        },
        [typeof(Vector4)] = text =>
            Numbers(text, "four numbers such as 8 8 8 8, or one for all", 1, 4) is var n && n.Length == 1 ? new Vector4(n[0]) : new Vector4(n),
        [typeof(Rect)] = text => Numbers(text, "four numbers: x y width height", 4) is var n ? new Rect(n[0], n[1], n[2], n[3]) : default,
        [typeof(Quaternion)] = text => Angles3.ToRotation(ParseAngles(text)),
    };

    public static bool CanParse(Type type) => ParserOf(type) is not null;

    /// <summary>
    /// Parses a value of this type. If the text is wrong, throws a <see cref="FormatException"/> whose message says what was expected, with an
    /// example.
    /// </summary>
    public static object? Parse(Type type, string text) =>
        ParserOf(type) is { } parse ? parse(text)
            : throw new ArgumentException($"{type.Name} is not a plain value; it needs a static method Parse(string) to be one.");

    public static T Parse<T>(string text) => (T)Parse(typeof(T), text)!;

    /// <summary>Parses angles in degrees: three for rotations about x, y and z, or a single one for z, the rotation within the screen.</summary>
    public static Vector3 ParseAngles(string text) =>
        Numbers(text, "one angle such as 90, or three for x, y and z", 1, 3) is var n && n.Length == 1 ? new(0, 0, n[0]) : new(n);

    /// <param name="expected">Completes the error message "'…' should be", such as "two numbers such as 120 40".</param>
    /// <param name="counts">How many numbers the text may contain.</param>
    internal static float[] Numbers(string text, string expected, params ReadOnlySpan<int> counts)
    {
        var parts = Split(text);
        var numbers = new float[parts.Length];
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i])) throw Wrong(text, expected);
        return counts.Contains(numbers.Length) ? numbers : throw Wrong(text, expected);
    }

    internal static string[] Split(string text) => text.Split([' ', ',', '\n', '\r', '\t'], StringSplitOptions.RemoveEmptyEntries);

    internal static FormatException Wrong(string text, string expected) => new($"'{text}' should be {expected}");

    private static object Number<T>(string text, string expected) where T : INumber<T> =>
        T.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : throw Wrong(text, expected);

    private static Func<string, object?>? ParserOf(Type type) => parsers.GetOrAdd(type, static type =>
    {
        if (Nullable.GetUnderlyingType(type) is { } inner) return ParserOf(inner) is { } parse ? text => text is "" or None ? null : parse(text) : null;
        if (type.IsEnum) return text => ParseEnum(type, text);
        if (type.GetMethod("Parse", BindingFlags.Public | BindingFlags.Static, [typeof(string)]) is not { } method || method.ReturnType != type) return null;
        return text => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, [text], null);
    });

    private static object ParseEnum(Type type, string text)
    {
        var isFlags = type.IsDefined(typeof(FlagsAttribute));
        var names = isFlags ? string.Join(',', text.Split([' ', ',', '|'], StringSplitOptions.RemoveEmptyEntries)) : text;
        if (Enum.TryParse(type, names, ignoreCase: true, out var value)) return value;
        var all = Enum.GetNames(type);
        throw Wrong(text, $"{(isFlags ? "some" : "one")} of {string.Join(", ", all.Take(20))}{(all.Length > 20 ? " …" : "")}{NearestName.Hint(text, all)}");
    }
}
