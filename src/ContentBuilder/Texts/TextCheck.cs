using System.Text.Json;
using System.Text.RegularExpressions;

namespace Tivane.ContentBuilder;

/// <summary>
/// Reports text files that can't be parsed, texts with wrong placeholders, and ids that have two texts, of which the game would show the first.
/// </summary>
public sealed partial class TextCheck : IContentCheck
{
    /// <summary>Number of values with which the placeholders of a text are filled for the check.</summary>
    private const int MostValues = 10;

    public IEnumerable<Problem> Check(IReadOnlyList<SourceFile> texts, IReadOnlySet<string> paths)
    {
        var places = new Dictionary<string, string>();
        foreach (var file in TextFiles.In(texts))
            foreach (var problem in Check(file, places)) yield return problem;
    }

    /// <summary>
    /// Returns why the placeholders in a text can't be replaced by values, or null if they can. Braces without a number are ordinary text.
    /// </summary>
    private static string? WhyNotFilled(string text)
    {
        if (!FilledPart().IsMatch(text)) return null;
        try
        {
            TextFormat.Fill(text, [.. Enumerable.Repeat<object>(1, MostValues)]);
            return null;
        }
        catch (FormatException exception)
        {
            return exception.Message;
        }
    }

    [GeneratedRegex(@"\{\d")]
    private static partial Regex FilledPart();

    private static List<Problem> Check(SourceFile file, Dictionary<string, string> places)
    {
        try
        {
            var problems = new List<Problem>();
            var from = 0;
            foreach (var text in TextFiles.Read(file))
            {
                // The search for the text's line continues after the last text, because texts are read in the order of the file.
                from = Math.Max(from, file.Text.IndexOf($"\"{text.Key}\"", from, StringComparison.Ordinal)) + 1;
                var line = file.Text.AsSpan(0, from).Count('\n') + 1;
                if (WhyNotFilled(text.Value) is { } mistake) problems.Add(file.Wrong(line, $"the text '{text.Key}' can't be filled: {mistake}"));
                if (!places.TryAdd(text.Key, $"{file.File}({line})"))
                    problems.Add(file.Wrong(line, $"there is a text '{text.Key}' already, in {places[text.Key]}; rename one of them"));
            }
            return problems;
        }
        catch (JsonException exception)
        {
            return [file.Wrong((int)(exception.LineNumber ?? 0) + 1,
                $"this is no list of texts like {{ \"Texts\": [ {{ \"Key\": \"Shop001\", \"Value\": \"Welcome!\" }}, … ] }}: {exception.Message.Split(" Path:")[0]}")];
        }
    }
}
