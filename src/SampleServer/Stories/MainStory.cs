namespace Tivane.SampleServer;

/// <summary>A row of the main story: an episode, or with the number 0 the heading of a chapter or part. Episodes have their titles and idols from what was written of them.</summary>
internal sealed class Scenario
{
    public string ScenarioId = "";
    public int PartNo;
    public int ChapterNo;
    public int ScenarioNo;
    public string Title = "";
    public string Digest = "";

    /// <summary>What the first reading brings.</summary>
    public int Stones;
}

/// <summary>The stories that a player has read.</summary>
internal sealed class ReadStories
{
    public HashSet<string> Ids = [];
}

internal sealed class MainStory : Area
{
    /// <summary>Each episode opens when the one before it has been read.</summary>
    [WithMasterData, Kept]
    public MainScenarioList Collect()
    {
        var read = Of<ReadStories>().Ids;
        var episodes = Master.Of<Scenario>().Where(scenario => scenario.ScenarioNo > 0).ToList();
        var list = new MainScenarioList();
        foreach (var scenario in Master.Of<Scenario>())
        {
            // A heading is as open as the first episode below it.
            var episode = episodes.First(each => IsWithin(each, scenario));
            var place = episodes.IndexOf(episode);
            var next = scenario == episode ? episodes.ElementAtOrDefault(place + 1) : null;
            list.Add(new MainScenarioStruct
            {
                ScenarioId = scenario.ScenarioId,
                PartNo = scenario.PartNo,
                ChapterNo = scenario.ChapterNo,
                ScenarioNo = scenario.ScenarioNo,
                Title = TitleOf(scenario),
                Digest = scenario.Digest,
                CharacterIdList = Master.StoryOf(scenario.ScenarioId)?.Idols ?? [],
                IsUnlocked = IsOpen(place),
                Description = place == 0 ? [] : [$"Read \"{TitleOf(episodes[place - 1])}\"."],
                IsNew = scenario == episode && IsOpen(place) && !read.Contains(scenario.ScenarioId),
                IsClear = read.Contains(scenario.ScenarioId),
                NextScenarioId = next?.ScenarioId ?? "",
                NextScenarioNo = next?.ScenarioNo ?? 0,
                NextScenarioTitle = next is null ? "" : TitleOf(next),
                NextScenarioUnlocked = next is not null && IsOpen(place + 1),
            });
        }
        return list;

        string TitleOf(Scenario scenario) => Master.StoryOf(scenario.ScenarioId)?.Title ?? scenario.Title;

        bool IsOpen(int place) => place == 0 || read.Contains(episodes[place - 1].ScenarioId);
    }

    /// <exception cref="Refusal">There is no such episode.</exception>
    public MainScenarioStruct Find(string scenarioId) =>
        Collect().ListData.Find(story => story.ScenarioId == scenarioId && story.ScenarioNo > 0) ?? throw new Refusal(Refusal.Unknown, $"There is no story '{scenarioId}'.");

    [Notice(MenuType.Scenario)]
    public int CountNew() => Collect().ListData.Count(static scenario => scenario.IsNew);

    private static bool IsWithin(Scenario episode, Scenario part) =>
        part.ScenarioNo > 0
            ? episode == part
            : episode.PartNo == part.PartNo && (part.ChapterNo == 0 || episode.ChapterNo == part.ChapterNo);
}
