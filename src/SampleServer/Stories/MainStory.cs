namespace Tivane.SampleServer;

/// <summary>
/// A row of the table of the main story: an episode or, with the number 0, the heading of a chapter or part. Title and idols of an episode are taken
/// from its script.
/// </summary>
internal sealed class Scenario
{
    public string ScenarioId = "";
    public int PartNo;
    public int ChapterNo;
    public int ScenarioNo;

    /// <summary>Whether the episode also requires that the player finishes a song after reading the episode before it.</summary>
    public bool NeedsSong;

    /// <summary>The player rank from which on the episode can be read.</summary>
    public int Rank;
    public string Title = "";
    public string Digest = "";
}

/// <summary>Ids of the episodes for which the player has finished the required song.</summary>
internal sealed class SungStories
{
    public HashSet<string> Ids = [];
}

internal sealed class MainStory : StoryArea
{
    private List<Scenario> Episodes => [.. Master.Of<Scenario>().Where(static scenario => scenario.ScenarioNo > 0)];

    /// <summary>
    /// Returns the main story for the menu. An episode is open when the one before it has been read. Some also require a finished song or a player
    /// rank.
    /// </summary>
    [WithMasterData, CachedByClient]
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
            // The heading of a part has the chapter number 0, and stands above all episodes of the part.
            var below = episodes.FindAll(episode => episode.PartNo == row.PartNo && (row.ChapterNo == 0 || episode.ChapterNo == row.ChapterNo));
            return new()
            {
                ScenarioId = row.ScenarioId,
                PartNo = row.PartNo,
                ChapterNo = row.ChapterNo,
                Title = row.Title,
                Digest = row.Digest,
                KeyVisualImage = $"{row.PartNo}",
                // The heading of a chapter or part is open as soon as one of its episodes is.
                IsUnlocked = below.Exists(static episode => episode.IsUnlocked),
                // What the player still has to do for the first episode, if the heading is locked.
                Description = below[0].Description,
                IsNew = below.Exists(static episode => episode.IsNew),
            };
        }

        IEnumerable<string> Missing(int place)
        {
            if (Before(rows, place) is not { } before) yield break;
            var isNext = Of<ReadStories>().Ids.Contains(before);
            if (!isNext) yield return Master.TextOf("StoryLock001", Master.TitleOf(before));
            // Both texts ask for a finished song. StoryLock003 follows the text about the episode before, and so begins with "Then".
            if (rows[place].NeedsSong && !Of<SungStories>().Ids.Contains(rows[place].ScenarioId))
                yield return Master.TextOf(isNext ? "StoryLock002" : "StoryLock003");
            if (rows[place].Rank > rank) yield return Master.TextOf("StoryLock004", rows[place].Rank);
        }
    }

    /// <summary>Returns the id of the episode that must be read before this one. Episodes whose script is missing are skipped.</summary>
    private string? Before(List<Scenario> rows, int place) =>
        rows.Take(place).LastOrDefault(row => Master.StoryOf(row.ScenarioId) is not null)?.ScenarioId;

    /// <summary>Returns the ids of all episodes and headings that are still locked for the player.</summary>
    public HashSet<string> LockedIds() =>
        [.. Collect().ListData.Where(static story => !story.IsUnlocked).Select(static story => story.ScenarioId)];

    /// <summary>Called after a live. If the player has read the episode before one that requires a song, the live counts as that song.</summary>
    /// <param name="locked">Ids of the episodes and headings that were locked before the live.</param>
    /// <returns>The first episode or chapter heading that the song or a higher player rank has opened. An empty record if there is none.</returns>
    public UnLockScenarioStruct OpenByLive(HashSet<string> locked)
    {
        var rows = Episodes;
        var sung = rows.Where((row, place) => row.NeedsSong && Before(rows, place) is { } before && Of<ReadStories>().Ids.Contains(before));
        Of<SungStories>().Ids.UnionWith(sung.Select(static row => row.ScenarioId));
        var opened = Collect().ListData.Find(story => story is { IsUnlocked: true, ChapterNo: > 0 } && locked.Contains(story.ScenarioId));
        return opened is null ? new() : StoryTop.Announce(opened);
    }
}
