using System.Globalization;
using SkiaSharp;

namespace Tivane.Art.Text;

/// <summary>One line of a description file such as cast.txt, read word by word. Exceptions about its content name the file and the line.</summary>
public sealed class Words(string file, int line, string text)
{
    private readonly string[] words = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
    private int next;

    public bool More => next < words.Length;

    /// <summary>Whether a line is a comment: it starts with "#" or "//".</summary>
    public static bool IsRemark(string line) => line.StartsWith('#') || line.StartsWith("//", StringComparison.Ordinal);

    /// <summary>Returns all lines of a file except blank lines and comments.</summary>
    public static IEnumerable<Words> In(string file, TextReader reader)
    {
        for (var line = 1; reader.ReadLine() is { } text; line++)
            if (!string.IsNullOrWhiteSpace(text) && !IsRemark(text.Trim()))
                yield return new Words(file, line, text);
    }

    public string Next(string what) => More ? words[next++] : throw Wrong($"{what} is missing at the end of the line");

    public string Rest(string what)
    {
        var rest = More ? string.Join(' ', words[next..]) : throw Wrong($"{what} is missing at the end of the line");
        next = words.Length;
        return rest;
    }

    /// <summary>Skips the next word and returns true if it is the given one. Otherwise nothing is skipped.</summary>
    public bool Try(string word)
    {
        if (!More || words[next] != word) return false;
        next++;
        return true;
    }

    public void End()
    {
        if (More) throw Wrong($"\"{string.Join(' ', words[next..])}\" is more than this line needs");
    }

    public float Number(string what) => Number(what, Next(what));

    public int Whole(string what)
    {
        var word = Next(what);
        return int.TryParse(word, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? number
            : throw Wrong($"{what} should be a whole number, not \"{word}\"");
    }

    /// <summary>Reads two numbers with a colon between them, like "0.5:20".</summary>
    public (float First, float Second) Pair(string what)
    {
        var word = Next(what);
        return word.Split(':') is [var first, var second] ? (Number(what, first), Number(what, second))
            : throw Wrong($"{what} should be like 0.5:20, not \"{word}\"");
    }

    /// <summary>
    /// Reads a number and the name of an enum value with a colon between them, like "0.5:Open". The second result is the number of the enum value.
    /// </summary>
    public (float First, float Second) Moment<T>(string what) where T : struct, Enum
    {
        var word = Next(what);
        if (word.Split(':') is not [var first, var name]) throw Wrong($"{what} should be like 0.5:{Enum.GetNames<T>()[0]}, not \"{word}\"");
        return (Number(what, first), Convert.ToInt32(Choice<T>(what, name)));
    }

    public SKColor Color(string what)
    {
        var word = Next(what);
        return word.StartsWith('#') && SKColor.TryParse(word, out var color) ? color : throw Wrong($"{what} should be a colour like #FF6F91, not \"{word}\"");
    }

    public T Choice<T>(string what) where T : struct, Enum => Choice<T>(what, Next(what));

    public T Choice<T>(string what, IReadOnlyDictionary<string, T> choices)
    {
        var word = Next(what);
        return choices.TryGetValue(word, out var choice) ? choice : throw Unknown(what, word, choices.Keys);
    }

    private T Choice<T>(string what, string word)
        where T : struct, Enum => Enum.GetNames<T>().FirstOrDefault(n => n.Equals(word, StringComparison.OrdinalIgnoreCase)) is { } name
        ? Enum.Parse<T>(name) : throw Unknown(what, word, Enum.GetNames<T>());

    private float Number(string what, string word) =>
        float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number) ? number
            : throw Wrong($"{what} should be a number, not \"{word}\"");

    public FormatException Unknown(string what, string word, IEnumerable<string> known) =>
        Wrong($"\"{word}\" is no {what}; known are {string.Join(", ", known)}");

    public FormatException Wrong(string problem) => new($"{file}({line}): {problem}.");
}
