using System.Collections.Concurrent;
using System.Text.Json;

namespace Tivane.SampleServer;

/// <summary>The game data that is the same for all players. It is read from text files, one table for each class of rows.</summary>
internal sealed class Master(string folder)
{
    private readonly ConcurrentDictionary<Type, object> tables = [];
    private readonly ConcurrentDictionary<string, WrittenStory?> stories = [];
    private readonly ConcurrentDictionary<string, TrainingBoard> boards = [];
    private readonly ConcurrentDictionary<string, Dictionary<string, int>> charts = [];
    private readonly ConcurrentDictionary<string, int> fullScores = [];
    private TextMstStruct? texts;
    private Dictionary<string, string>? words;

    public string Folder => folder;

    /// <summary>All texts of the game that the client doesn't contain itself, including those that are generated from tables.</summary>
    public TextMstStruct Texts => texts ??= ReadTexts();

    /// <summary>Returns the table with rows of the class T. Its file has the name of the class.</summary>
    public Table<T> Of<T>() where T : class, new() =>
        (Table<T>)tables.GetOrAdd(typeof(T), type => new Table<T>(Path.Combine(folder, type.Name + ".txt")));

    /// <summary>Reads a table from another file. Tests use this for rows of their own.</summary>
    public void Read<T>(string file) where T : class, new() => tables[typeof(T)] = new Table<T>(file);

    public TrainingBoard BoardOf(string cardId) => boards.GetOrAdd(cardId, id => new(Of<Card>()[id], this));

    /// <summary>
    /// Returns the script that the content builder has made of a written story. Null if it is missing or damaged; a damaged one is also reported on
    /// the console.
    /// </summary>
    public WrittenStory? StoryOf(string scenarioId) => stories.GetOrAdd(scenarioId, ReadStory);

    /// <summary>The number of notes in the song at this difficulty.</summary>
    public int NotesIn(Playmusic playmusic) => charts.GetOrAdd(playmusic.MusicId, ReadChart)[$"{playmusic.Difficulty}"];

    /// <summary>When the song's chorus begins, in milliseconds.</summary>
    public int ChorusOf(Music music) => charts.GetOrAdd(music.MusicId, ReadChart)["Chorus"];

    /// <summary>The score that the reference unit for this difficulty (see <see cref="ScoreUnit"/>) gets for the song without a mistake.</summary>
    public int FullScoreOf(Playmusic playmusic) =>
        fullScores.GetOrAdd(playmusic.PlaymusicId, _ => playmusic.ScoreOf(Of<ScoreUnit>()[$"{playmusic.Difficulty}"].Members(this), this));

    public string TitleOf(string scenarioId) => StoryOf(scenarioId)?.Title ?? TextOf("LostStory001");

    /// <summary>
    /// Returns a text with its placeholders {0}, {1} … filled in. Most records contain text ids, which the client looks up. This method is for the
    /// few fields that the client shows as they are.
    /// </summary>
    public string TextOf(string id, params object[] values)
    {
        if (!Words.TryGetValue(id, out var text)) return id;
        return values.Length > 0 ? TextFormat.Fill(text, values) : text;
    }

    /// <summary>The values of <see cref="Texts"/> by their ids. If an id occurs several times, its first text counts.</summary>
    private Dictionary<string, string> Words =>
        words ??= Texts.Ids.Zip(Texts.Values)
            .DistinctBy(static text => text.First)
            .ToDictionary(static text => text.First, static text => text.Second);

    private Dictionary<string, int> ReadChart(string musicId) =>
        JsonSerializer.Deserialize<Dictionary<string, int>>(File.ReadAllText(Path.Combine(folder, "Chart", musicId + ".json")))!;

    private WrittenStory? ReadStory(string scenarioId)
    {
        var file = Path.Combine(folder, "Script", scenarioId + ".json");
        if (!File.Exists(file)) return null;
        try
        {
            var story = JsonSerializer.Deserialize<WrittenStory>(File.ReadAllText(file));
            if (story is { Title: not null, Idols: not null, Commands: { } commands } && commands.TrueForAll(static line => line is { Count: > 0 }))
                return story;
        }
        catch (JsonException)
        {
            // The damaged file is reported below, like one with incomplete content.
        }
        Console.Error.WriteLine($"{file} is damaged. Build the content anew.");
        return null;
    }

    private TextMstStruct ReadTexts()
    {
        var record = new TextMstStruct();
        foreach (var file in Directory.EnumerateFiles(Path.Combine(folder, "Text"), "*.json").Order(StringComparer.Ordinal))
            foreach (var text in JsonSerializer.Deserialize<TextFile>(File.ReadAllText(file))?.Texts ?? []) Add(text.Key, text.Value);
        foreach (var music in Of<Music>())
        {
            Add(music.ComposerId, music.Composer);
            Add(music.LyricistId, music.Lyricist);
            Add(music.SingerId, music.Singer);
            Add(MusicCalls.TitleOf(music.MusicId), music.Title);
        }
        foreach (var (id, text) in SkillTexts.Of(this, Find).ToList()) Add(id, text);
        foreach (var idol in Of<Idol>()) Add("IdolBirthday" + idol.CharacterId, idol.Birthday.Replace('-', '/'));
        foreach (var skill in Of<LeaderSkill>()) Complete("LeaderSkillDescription" + skill.SkillId, skill.Value / 100);
        foreach (var item in Of<Item>()) Complete("ItemDescription" + item.ItemId, item.Effect);
        foreach (var lottery in Of<Lottery>())
        {
            var best = Of<LotteryDraw>().Where(draw => draw.LotteryId == lottery.LotteryId).MaxBy(static draw => (draw.Promise, draw.Count));
            Complete("LotteryDescription" + lottery.LotteryId, lottery.Rarities.FirstOrDefault(), lottery.Rarities.LastOrDefault(), best?.Count, best?.Promise);
        }
        foreach (var story in Of<EventStory>()) Add(story.TitleId, StoryOf(story.ScenarioId)?.Title ?? Find("LostStory001"));
        foreach (var mission in Of<Mission>())
            foreach (var times in mission.AllGoals) Add(mission.TextIdOf(times), TextFormat.Fill(Find("Deed" + mission.Deed), [times]));
        return record;

        string Find(string id) => record.Values[record.Ids.IndexOf(id)];

        void Complete(string id, params object?[] values)
        {
            if (record.Ids.IndexOf(id) is >= 0 and var place) record.Values[place] = TextFormat.Fill(record.Values[place], values);
        }

        void Add(string id, string text)
        {
            record.Ids.Add(id);
            record.Values.Add(text);
        }
    }

    /// <param name="Title">The story's title, for menus.</param>
    /// <param name="Idols">Ids of the idols who appear in the story.</param>
    /// <param name="Commands">The commands of the story's script. Each is a list of the command's name and its parameters.</param>
    public sealed record WrittenStory(string Title, List<string> Idols, List<List<string>> Commands);

    /// <summary>A file with texts, in the format that the client's own text files have too.</summary>
    private sealed record TextFile(List<TextEntry> Texts);

    private sealed record TextEntry(string Key, string Value);
}
