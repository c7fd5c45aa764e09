using System.Reflection;
using Tivane.Engine;

namespace Tivane.SampleServer;

/// <summary>Finds mistakes in the server's tables and prepared players. Otherwise they would only show when a player needs the wrong row.</summary>
public static class MasterCheck
{
    /// <summary>
    /// The classes that can be rows of a table, by name: the server's own, and records of the client that the server sends without a change.
    /// </summary>
    private static readonly Lazy<Dictionary<string, Type>> RowClasses = new(static () => ServerTypes.All
        .Concat(typeof(TivaneConfig).Assembly.GetTypes())
        .Where(static type => type is { IsClass: true, IsNested: false, IsAbstract: false })
        .Where(static type => type.GetConstructor([]) is not null && type.GetFields().Length > 0)
        .DistinctBy(static type => type.Name)
        .ToDictionary(static type => type.Name));

    /// <summary>Tables that add columns to another table. Their first column contains keys of that table.</summary>
    private static readonly Dictionary<string, string> Extended = new()
    {
        [nameof(EventMusic)] = nameof(Playmusic), [nameof(EventCard)] = nameof(Card), [nameof(HomeIdol)] = nameof(Idol), [nameof(IdolRating)] = nameof(Idol),
    };

    /// <param name="folder">The folder with a text file for each table, and the folder "Players" with the prepared players.</param>
    /// <param name="textIds">Ids of all texts that exist. Null to skip this check.</param>
    /// <param name="assets">The rules about files that rows need. Null to skip this check.</param>
    /// <param name="paths">Paths of all files that the content builder makes. Null to skip the checks that need them.</param>
    public static IReadOnlyList<Mistake> Find(
        string folder, IReadOnlySet<string>? textIds = null, IReadOnlyList<NeededAsset>? assets = null, IReadOnlySet<string>? paths = null)
    {
        var mistakes = new List<Mistake>();
        var tables = new Dictionary<string, TableText>();
        foreach (var file in Texts(folder))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            if (RowClasses.Value.TryGetValue(name, out var type))
            {
                tables[name] = new(type, file);
                continue;
            }
            var hint = NearestName.HintOr("; tables are called like the class of their rows.", name, RowClasses.Value.Keys);
            mistakes.Add(new(file, 1, $"There is no class '{name}' for these rows{hint}"));
        }
        mistakes.AddRange(tables.Values.SelectMany(static table => table.Mistakes));
        // Further checks would only report consequences of these mistakes.
        if (mistakes.Count > 0) return mistakes;
        mistakes.AddRange(tables.SelectMany(table => FindMissingRows(table.Key, table.Value, tables)));
        if (textIds is not null) mistakes.AddRange(tables.Values.SelectMany(table => FindMissingTexts(table, textIds)));
        if (assets is not null && paths is not null)
            foreach (var asset in assets.Where(asset => tables.ContainsKey(asset.Table)))
                mistakes.AddRange(FindMissingAssets(tables[asset.Table], asset, paths));
        if (paths is not null) mistakes.AddRange([.. FindUnlisted(tables, paths), .. FindOffersWithoutStory(tables, paths)]);
        mistakes.AddRange(new MasterRules(tables).Find());
        var master = new Master(folder);
        mistakes.AddRange(Texts(Path.Combine(folder, "Players")).SelectMany(file => PlayerFile.FindMistakes(file, master)));
        return mistakes;
    }

    private static IEnumerable<string> Texts(string folder) =>
        Directory.Exists(folder) ? Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal) : [];

    /// <summary>Finds keys of rows that don't exist.</summary>
    private static IEnumerable<Mistake> FindMissingRows(string name, TableText table, Dictionary<string, TableText> tables) =>
        from column in table.Columns.OfType<FieldInfo>()
        let meant = tables.Where(other => column == table.Columns[0] ? other.Key == Extended.GetValueOrDefault(name) : RefersTo(column, other)).ToArray()
        where meant.Length > 0
        from row in table.Rows.Values
        from key in KeysIn(column.GetValue(row.Value))
        where !meant.Any(other => other.Value.Rows.ContainsKey(key))
        let files = string.Join(" or ", meant.Select(static other => other.Key + ".txt"))
        select table.Wrong(row.Line, $"{column.Name}: there is no '{key}' in {files}; add it there, or name another.");

    private static IEnumerable<Mistake> FindMissingTexts(TableText table, IReadOnlySet<string> textIds) =>
        from row in table.Rows.Values
        where row.Value is INeedsTexts
        from id in ((INeedsTexts)row.Value).TextIds
        where !textIds.Contains(id)
        let mend = id.StartsWith("Line", StringComparison.Ordinal)
            ? $"write the line {id[^4..]} below idol {int.Parse(id[^6..^4])} in Lines/idols.lines"
            : "write it into a file in content/Server/Text"
        select table.Wrong(row.Line, $"The text '{id}' is missing; {mend}.");

    private static IEnumerable<Mistake> FindMissingAssets(TableText table, NeededAsset asset, IReadOnlySet<string> paths) =>
        from row in table.Rows.Values
        let cell = row.Cells[table.Columns.ToList().FindIndex(column => column!.Name == asset.Column)]
        where cell.Length > 0 && !asset.Paths.Any(path => path(cell) is "" || paths.Contains(path(cell)))
        select table.Wrong(row.Line, $"The file {asset.Paths[0](cell)} is missing; {string.Format(asset.Correction, cell)}.");

    /// <summary>
    /// Finds offers whose story has no script at all. Such a story has one script for each pair of idols, with their ids in the file name.
    /// </summary>
    private static IEnumerable<Mistake> FindOffersWithoutStory(Dictionary<string, TableText> tables, IReadOnlySet<string> paths) =>
        from row in tables.GetValueOrDefault(nameof(Offer))?.Rows.Values ?? []
        let story = ((Offer)row.Value).Story
        where story.Length > 0 && !paths.Any(path => path.StartsWith($"Server/Script/{story}-", StringComparison.Ordinal))
        select tables[nameof(Offer)].Wrong(row.Line, $"The offer has no story; write content/Stories/{story}-title.story, with a line 'pair'.");

    /// <summary>Finds songs and stories that are written but missing in the tables, so that players can't reach them.</summary>
    private static IEnumerable<Mistake> FindUnlisted(Dictionary<string, TableText> tables, IReadOnlySet<string> paths)
    {
        HashSet<string> stories =
        [
            .. from table in tables.Values
               from row in table.Rows.Values
               from pair in table.Columns.Zip(row.Cells)
               where pair.First!.Name is nameof(Scenario.ScenarioId) or nameof(Offer.Story)
               select pair.Second,
        ];
        return
        [
            .. from id in In("Chart")
               where tables.TryGetValue(nameof(Music), out var songs) && !songs.Rows.ContainsKey(id)
               select Below(nameof(Music), $"The song LiveMusic/{id} is in no table, so players can't choose it; add a row for it."),
            .. from id in In("Script").Select(static id => id.Split('-')[0]).Distinct()
               where tables.ContainsKey(nameof(Scenario)) && char.IsDigit(id[0]) && !stories.Contains(id)
               select Below(nameof(Scenario),
                   $"The story {id} is in no table, so players can't read it; add a row for it here, or to SideStory.txt, SecretStory.txt, EventStory.txt or Offer.txt."),
        ];

        IEnumerable<string> In(string folder) => paths
            .Where(path => path.StartsWith($"Server/{folder}/", StringComparison.Ordinal))
            .Select(static path => Path.GetFileNameWithoutExtension(path))
            .Order(StringComparer.Ordinal);

        Mistake Below(string name, string message) => tables[name].Wrong(tables[name].Rows.Values.Max(static row => row.Line), message);
    }

    /// <summary>
    /// Whether a column contains keys of the given table. That depends on the column's name, which is that of the table or of the table's first
    /// column, with an "s" for a list. Gifts and prices contain ids of items. A gift can also be a card, unless its column is named "Item" or "Items".
    /// </summary>
    private static bool RefersTo(FieldInfo column, KeyValuePair<string, TableText> table) => column.FieldType switch
    {
        var type when type == typeof(string) => column.Name == table.Key || column.Name == table.Value.Columns.FirstOrDefault()?.Name,
        { IsEnum: true } => table.Value.Columns.FirstOrDefault() is { } first && (first.Name, first.FieldType) == (column.Name, column.FieldType),
        var type when type == typeof(List<string>) => column.Name == table.Key + "s" || column.Name == table.Value.Columns.FirstOrDefault()?.Name + "s",
        var type when type == typeof(Gift) || type == typeof(List<Gift>) =>
            table.Key == nameof(Item) || table.Key == nameof(Card) && column.Name is not (nameof(Item) or nameof(Item) + "s"),
        var type when type == typeof(Price) || type == typeof(List<Price>) => table.Key == nameof(Item),
        _ => false,
    };

    private static IEnumerable<string> KeysIn(object? value) => value switch
    {
        string key => key.Split(' ', StringSplitOptions.RemoveEmptyEntries),
        Enum choice => [$"{choice}"],
        Amount amount => [amount.Id],
        IEnumerable<Amount> amounts => amounts.Select(static amount => amount.Id),
        // Deck.EmptySlot marks an empty slot of a unit and is not a key.
        _ => ((List<string>)value!).Where(static key => key != Deck.EmptySlot),
    };
}
