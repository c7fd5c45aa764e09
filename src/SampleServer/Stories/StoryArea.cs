namespace Tivane.SampleServer;

/// <summary>The stories that a player has read.</summary>
internal sealed class ReadStories
{
    public HashSet<string> Ids = [];

    /// <summary>Those that were open to him before a table asked for more. Nobody finds closed what he could read the day before.</summary>
    public HashSet<string> OpenBefore = [];
}

/// <summary>Shows written stories as the menus list them.</summary>
internal abstract class StoryArea : Area
{
    /// <param name="conditions">What is still missing, a line for each.</param>
    protected T Show<T>(T story, string scenarioId, int scenarioNo, List<string> conditions) where T : ScenarioStruct
    {
        var stories = Of<ReadStories>();
        var isRead = stories.Ids.Contains(scenarioId);
        story.ScenarioId = scenarioId;
        story.ScenarioNo = scenarioNo;
        var written = Master.StoryOf(scenarioId);
        (story.Title, story.CharacterIdList) = (Master.TitleOf(scenarioId), written?.Idols ?? []);
        if (written is null) conditions = [Master.TextOf("StoryLock009")];
        // Who has read it may read it again.
        story.IsUnlocked = written is not null && (isRead || stories.OpenBefore.Contains(scenarioId) || conditions.Count == 0);
        story.Description = story.IsUnlocked ? [] : conditions;
        story.IsNew = story.IsUnlocked && !isRead;
        story.IsClear = isRead;
        return story;
    }

    /// <summary>Tells each story which one follows it.</summary>
    protected static List<T> Link<T>(IEnumerable<T> stories) where T : ScenarioStruct
    {
        var all = stories.ToList();
        foreach (var (story, next) in all.Zip(all.Skip(1)))
            (story.NextScenarioId, story.NextScenarioNo, story.NextScenarioTitle, story.NextScenarioUnlocked) =
                (next.ScenarioId, next.ScenarioNo, next.Title, next.IsUnlocked);
        return all;
    }
}
