using System.Text.Json;
using QIR.CORVANTE;

namespace Tivane.ContentBuilder;

/// <summary>The files that give each text id its text: all <c>.json</c> in folders named Text.</summary>
internal static class TextFiles
{
    public static IEnumerable<SourceFile> In(IEnumerable<SourceFile> sources) =>
        sources.Where(source => source.Is(".json") && Path.GetFileName(Path.GetDirectoryName(source.Path)) == "Text");

    /// <summary>All ids that scenes can name. A file that can't be read has none here; <see cref="TextCheck"/> reports it.</summary>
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

    public static List<TextKeyValue> Read(SourceFile file) => FieldJson.Read<TextList>(file.Text)?.Texts ?? [];
}
