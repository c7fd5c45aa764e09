using System.Text.Json;

namespace Tivane.ContentBuilder;

/// <summary>Finds and parses the files that contain the game's texts by their ids: all <c>.json</c> files in folders named Text.</summary>
internal static class TextFiles
{
    /// <summary>A misspelled or missing field is a mistake here, while the game ignores it.</summary>
    private static readonly JsonSerializerOptions strict = new(JsonSerializerOptions.Strict) { IncludeFields = true };

    public static IEnumerable<SourceFile> In(IEnumerable<SourceFile> sources) =>
        sources.Where(source => source.Is(".json") && Path.GetFileName(Path.GetDirectoryName(source.Path)) == "Text");

    /// <summary>Returns the ids of all texts. Files that can't be parsed are skipped here; <see cref="TextCheck"/> reports them.</summary>
    public static HashSet<string> IdsIn(IEnumerable<SourceFile> sources) => [.. In(sources).Where(CanBeRead).SelectMany(Read).Select(static text => text.Key)];

    public static bool CanBeRead(SourceFile file)
    {
        try
        {
            Read(file);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    public static List<TextKeyValue> Read(SourceFile file) => JsonSerializer.Deserialize<TextFile>(file.Text, strict)?.Texts ?? [];

    private sealed record TextFile(List<TextKeyValue> Texts);
}
