using System.Collections.Concurrent;
using System.Text.Json;

namespace Tivane.SampleServer;

/// <summary>What is the same for all players. It stands in text files, a table for each class of rows.</summary>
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

    /// <summary>All texts of the game but those that the client carries itself, also those that are made of the tables.</summary>
    public TextMstStruct Texts => texts ??= ReadTexts();

    /// <summary>The rows of "T.txt".</summary>
    public Table<T> Of<T>() where T : class, new() =>
        (Table<T>)tables.GetOrAdd(typeof(T), type => new Table<T>(Path.Combine(folder, type.Name + ".txt")));

    public TrainingBoard BoardOf(string cardId) => boards.GetOrAdd(cardId, id => new(Of<Card>()[id], this));

    /// <summary>What the content builder has made of a written story, or none. A damaged one is told, and costs the players only itself.</summary>
    public WrittenStory? StoryOf(string scenarioId) => stories.GetOrAdd(scenarioId, ReadStory);

    /// <summary>How much there is to hit in a song.</summary>
    public int NotesIn(Playmusic playmusic) => charts.GetOrAdd(playmusic.MusicId, ReadChart)[$"{playmusic.Difficulty}"];

    /// <summary>When it begins, in milliseconds.</summary>
    public int ChorusOf(Music music) => charts.GetOrAdd(music.MusicId, ReadChart)["Chorus"];

    /// <summary>What the unit by which its difficulty is measured gets for a flawless song.</summary>
    public int FullScoreOf(Playmusic playmusic) =>
        fullScores.GetOrAdd(playmusic.PlaymusicId, _ => playmusic.ScoreOf(Of<ScoreUnit>()[$"{playmusic.Difficulty}"].Members(this), this));

    public string TitleOf(string scenarioId) => StoryOf(scenarioId)?.Title ?? TextOf("LostStory001");

    /// <summary>A text with its {0}, {1} … filled, as the client does it: for records that hand out words and no id.</summary>
    public string TextOf(string id, params object[] values)
    {
        if (!Words.TryGetValue(id, out var text)) return id;
        return values.Length > 0 ? TextFormat.Fill(text, values) : text;
    }

    /// <summary>The same texts by their ids; the first of several counts.</summary>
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
            // Told below.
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

    /// <param name="Title">For the menus.</param>
    /// <param name="Idols">The ids of those who appear in it.</param>
    /// <param name="Commands">Each is a list: its name, and its parameters.</param>
    public sealed record WrittenStory(string Title, List<string> Idols, List<List<string>> Commands);

    /// <summary>In the same form as the texts that the client carries.</summary>
    private sealed record TextFile(List<TextEntry> Texts);

    private sealed record TextEntry(string Key, string Value);
}
