using System.Globalization;

namespace Tivane.Studio.Scores;

/// <summary>A line of a song file or of a file with spoken lines, split into words. Indented lines belong to the heading above them.</summary>
public sealed record SourceLine(string File, int Number, string[] Words, bool Indented)
{
    public string First => Words[0];
    public string[] Rest => Words[1..];
    public string Text => string.Join(' ', Rest);

    public static IEnumerable<SourceLine> Read(string file, IEnumerable<string> lines) =>
        from line in lines.Select((text, index) => (Text: text.Split("//")[0], Number: index + 1))
        where line.Text.Trim() is [not '#', ..]
        select new SourceLine(file, line.Number, line.Text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries), char.IsWhiteSpace(line.Text[0]));

    public ScoreError Error(string message) => new(File, Number, message);

    public double Amount(string text) =>
        double.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : throw Error($"'{text}' is not a number.");

    /// <summary>Returns the entry with this name. If there is none, throws an error that lists all names.</summary>
    public T Pick<T>(IReadOnlyDictionary<string, T> choices, string name, string what) =>
        choices.TryGetValue(name, out var found) ? found : throw Error($"There is no {what} '{name}'. There are: {string.Join(", ", choices.Keys)}.");
}
