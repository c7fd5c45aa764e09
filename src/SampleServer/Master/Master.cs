using System.Collections.Concurrent;
using System.Text.Json;

namespace Tivane.SampleServer;

/// <summary>What is the same for all players. It stands in text files, a table for each class of rows.</summary>
internal sealed class Master(string folder)
{
    private readonly ConcurrentDictionary<Type, object> tables = [];
    private TextMstStruct? texts;

    public string Folder => folder;

    /// <summary>All texts of the game but those that the client carries itself.</summary>
    public TextMstStruct Texts => texts ??= ReadTexts();

    /// <summary>The rows of "T.txt".</summary>
    public Table<T> Of<T>() where T : class, new() =>
        (Table<T>)tables.GetOrAdd(typeof(T), type => new Table<T>(Path.Combine(folder, type.Name + ".txt")));

    public string TextOf(string id) => Texts.Ids.IndexOf(id) is >= 0 and var place ? Texts.Values[place] : id;

    private TextMstStruct ReadTexts()
    {
        var record = new TextMstStruct();
        foreach (var file in Directory.EnumerateFiles(Path.Combine(folder, "Text"), "*.json").Order(StringComparer.Ordinal))
            foreach (var text in JsonSerializer.Deserialize<TextFile>(File.ReadAllText(file))?.Texts ?? [])
            {
                record.Ids.Add(text.Key);
                record.Values.Add(text.Value);
            }
        return record;
    }

    /// <summary>In the same form as the texts that the client carries.</summary>
    private sealed record TextFile(List<TextEntry> Texts);

    private sealed record TextEntry(string Key, string Value);
}
