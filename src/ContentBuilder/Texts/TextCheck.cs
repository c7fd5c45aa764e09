using System.Text.Json;

namespace Tivane.ContentBuilder;

/// <summary>Looks for text files that can't be read, and for ids that have two texts, of which the game shows the first one.</summary>
public sealed class TextCheck : IContentCheck
{
    public IEnumerable<Problem> Check(IReadOnlyList<SourceFile> texts, IReadOnlySet<string> paths)
    {
        var places = new Dictionary<string, string>();
        foreach (var file in TextFiles.In(texts))
            foreach (var problem in Check(file, places)) yield return problem;
    }

    private static List<Problem> Check(SourceFile file, Dictionary<string, string> places)
    {
        try
        {
            var problems = new List<Problem>();
            var from = 0;
            foreach (var text in TextFiles.Read(file))
            {
                // They stand in the order in which they are read.
                from = Math.Max(from, file.Text.IndexOf($"\"{text.Key}\"", from, StringComparison.Ordinal)) + 1;
                var line = file.Text.AsSpan(0, from).Count('\n') + 1;
                if (!places.TryAdd(text.Key, $"{file.File}({line})")) problems.Add(file.Wrong(line, $"there is a text '{text.Key}' already, in {places[text.Key]}; rename one of them"));
            }
            return problems;
        }
        catch (JsonException exception)
        {
            return [file.Wrong((int)(exception.LineNumber ?? 0) + 1, "this is no list of texts; write { \"Texts\": [ { \"Key\": \"Shop001\", \"Value\": \"Welcome!\" }, … ] }")];
        }
    }
}
