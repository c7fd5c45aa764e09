using System.Text.Json;
using QIR.CORVANTE;

namespace Tivane.ContentBuilder;

/// <summary>The files that give each text id its text: all <c>.json</c> in folders named Text.</summary>
internal static class TextFiles
{
    public static IEnumerable<SourceFile> In(IEnumerable<SourceFile> sources) =>
        sources.Where(source => source.Is(".json") && Path.GetFileName(Path.GetDirectoryName(source.Path)) == "Text");

    /// <summary>All ids that scenes can name. A file that can't be read has none here; <see cref="TextCheck"/> reports it.</summary>
    public static HashSet<string> IdsIn(IEnumerable<SourceFile> sources)
    {
        var ids = new HashSet<string>();
        foreach (var file in In(sources))
            try
            {
                ids.UnionWith(Read(file).Select(text => text.Key));
            }
            catch (JsonException) { }
        return ids;
    }

    public static List<TextKeyValue> Read(SourceFile file) => FieldJson.Read<TextList>(file.Text)?.Texts ?? [];
}
