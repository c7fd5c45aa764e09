namespace Tivane.SampleServer;

/// <summary>
/// A row of the main story: an episode, or with the number 0 the heading of a chapter or part. Episodes have their titles and idols from what was written of
/// them.
/// </summary>
internal sealed class Scenario
{
    public string ScenarioId = "";
    public int PartNo;
    public int ChapterNo;
    public int ScenarioNo;

    /// <summary>It opens with the first song that is finished after the episode before it.</summary>
    public bool NeedsSong;

    /// <summary>The player's, from which on it is open.</summary>
    public int Rank;
    public string Title = "";
    public string Digest = "";
}

/// <summary>The episodes that a song has opened.</summary>
internal sealed class SungStories
{
    public HashSet<string> Ids = [];
}

internal sealed class MainStory : StoryArea
{
    private List<Scenario> Episodes => [.. Master.Of<Scenario>().Where(static scenario => scenario.ScenarioNo > 0)];

    /// <summary>Each episode opens when the one before it has been read, and some also want a song or a rank.</summary>
    [WithMasterData, Kept]
    public MainScenarioList Collect()
    {
        var (rows, rank) = (Episodes, With<Parameters>().Parameter().Rank);
        var episodes = Link(rows.Select((row, place) =>
        {
            var episode = new MainScenarioStruct { PartNo = row.PartNo, ChapterNo = row.ChapterNo, KeyVisualImage = $"{row.PartNo}" };
            return Show(episode, row.ScenarioId, row.ScenarioNo, [.. Missing(place)]);
        }));
        return new() { ListData = [.. Master.Of<Scenario>().Select(row => row.ScenarioNo > 0 ? episodes[rows.IndexOf(row)] : Head(row))] };

        MainScenarioStruct Head(Scenario row)
        {
            var below = episodes.FindAll(episode => episode.PartNo == row.PartNo && (row.ChapterNo == 0 || episode.ChapterNo == row.ChapterNo));
            return new()
            {
                ScenarioId = row.ScenarioId,
                PartNo = row.PartNo,
                ChapterNo = row.ChapterNo,
                Title = row.Title,
                Digest = row.Digest,
                KeyVisualImage = $"{row.PartNo}",
                // A heading is open as soon as an episode below it is.
                IsUnlocked = below.Exists(static episode => episode.IsUnlocked),
                Description = below[0].Description,
                IsNew = below.Exists(static episode => episode.IsNew),
            };
        }

        IEnumerable<string> Missing(int place)
        {
            if (Before(rows, place) is not { } before) yield break;
            var isNext = Of<ReadStories>().Ids.Contains(before);
            if (!isNext) yield return Master.TextOf("StoryLock001", Master.TitleOf(before));
            if (rows[place].NeedsSong && !Of<SungStories>().Ids.Contains(rows[place].ScenarioId))
                yield return Master.TextOf(isNext ? "StoryLock002" : "StoryLock003");
            if (rows[place].Rank > rank) yield return Master.TextOf("StoryLock004", rows[place].Rank);
        }
    }

    /// <summary>What has to be read before an episode: the one before it, or where its script is lost, the one before that.</summary>
    private string? Before(List<Scenario> rows, int place) =>
        rows.Take(place).LastOrDefault(row => Master.StoryOf(row.ScenarioId) is not null)?.ScenarioId;

    /// <summary>What is still closed to him, headings too.</summary>
    public HashSet<string> LockedIds() =>
        [.. Collect().ListData.Where(static story => !story.IsUnlocked).Select(static story => story.ScenarioId)];

    /// <summary>Opens the chapters that have waited for a song.</summary>
    /// <param name="locked">What was locked before the live.</param>
    /// <returns>What has opened, by that or by a higher rank: of a chapter its heading. Without an id, nothing.</returns>
    public UnLockScenarioStruct OpenByLive(HashSet<string> locked)
    {
        var rows = Episodes;
        var sung = rows.Where((row, place) => row.NeedsSong && Before(rows, place) is { } before && Of<ReadStories>().Ids.Contains(before));
        Of<SungStories>().Ids.UnionWith(sung.Select(static row => row.ScenarioId));
        var opened = Collect().ListData.Find(story => story is { IsUnlocked: true, ChapterNo: > 0 } && locked.Contains(story.ScenarioId));
        return opened is null ? new() : StoryTop.Announce(opened);
    }
}
