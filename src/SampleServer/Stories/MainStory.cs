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

    /// <summary>It opens with the first song that is finished after the episode before it.</summary>
    public bool NeedsSong;

    /// <summary>What the first reading brings.</summary>
    public int Stones;
}

/// <summary>The stories that a player has read.</summary>
internal sealed class ReadStories
{
    public HashSet<string> Ids = [];
}

/// <summary>The episodes that a song has opened.</summary>
internal sealed class SungStories
{
    public HashSet<string> Ids = [];
}

internal sealed class MainStory : Area
{
    private List<Scenario> Episodes => [.. Master.Of<Scenario>().Where(static scenario => scenario.ScenarioNo > 0)];

    /// <summary>Each episode opens when the one before it has been read, and some also want a song.</summary>
    [WithMasterData, Kept]
    public MainScenarioList Collect()
    {
        var read = Of<ReadStories>().Ids;
        var episodes = Episodes;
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
                Description = [.. Conditions(place)],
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

        IEnumerable<string> Conditions(int place)
        {
            var isNext = place == 0 || read.Contains(episodes[place - 1].ScenarioId);
            if (!isNext) yield return $"Read \"{TitleOf(episodes[place - 1])}\".";
            if (episodes[place].NeedsSong) yield return isNext ? "Finish a song." : "Then finish a song.";
        }

        bool IsOpen(int place) => place == 0 || read.Contains(episodes[place].ScenarioId)
            || (read.Contains(episodes[place - 1].ScenarioId) && (!episodes[place].NeedsSong || Of<SungStories>().Ids.Contains(episodes[place].ScenarioId)));
    }

    /// <summary>Opens the chapter that has waited for a song, if there is one.</summary>
    /// <returns>Its heading; without an id, none.</returns>
    public UnLockScenarioStruct OpenBySong()
    {
        var episodes = Episodes;
        var opened = episodes.Skip(1).Zip(episodes).FirstOrDefault(pair => pair.First.NeedsSong && Of<ReadStories>().Ids.Contains(pair.Second.ScenarioId) && Of<SungStories>().Ids.Add(pair.First.ScenarioId)).First;
        if (opened is null) return new();
        var heading = Master.Of<Scenario>().First(scenario => scenario.ScenarioNo == 0 && scenario.PartNo == opened.PartNo && scenario.ChapterNo == opened.ChapterNo);
        return new() { ScenarioId = heading.ScenarioId, Type = (int)ScenarioType.Main, PartNo = heading.PartNo, ChapterNo = heading.ChapterNo, Title = heading.Title };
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
