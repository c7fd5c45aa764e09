namespace Tivane.SampleServer;

/// <summary>The stories that a player has read.</summary>
internal sealed class ReadStories
{
    public HashSet<string> Ids = [];

    /// <summary>Ids of the stories that were open to the player before a new version required more for them. They remain open.</summary>
    public HashSet<string> OpenBefore = [];
}

/// <summary>Base class of the areas that list stories for the client's menus.</summary>
internal abstract class StoryArea : Area
{
    /// <param name="conditions">Texts of the conditions that the player doesn't fulfil yet.</param>
    protected T Show<T>(T story, string scenarioId, int scenarioNo, List<string> conditions) where T : ScenarioStruct
    {
        var stories = Of<ReadStories>();
        var isRead = stories.Ids.Contains(scenarioId);
        story.ScenarioId = scenarioId;
        story.ScenarioNo = scenarioNo;
        var written = Master.StoryOf(scenarioId);
        (story.Title, story.CharacterIdList) = (Master.TitleOf(scenarioId), written?.Idols ?? []);
        if (written is null) conditions = [Master.TextOf("StoryLock009")];
        // A story that was read once can always be read again.
        story.IsUnlocked = written is not null && (isRead || stories.OpenBefore.Contains(scenarioId) || conditions.Count == 0);
        story.Description = story.IsUnlocked ? [] : conditions;
        story.IsNew = story.IsUnlocked && !isRead;
        story.IsClear = isRead;
        return story;
    }

    /// <summary>Sets the fields of each story that describe the next one in the list.</summary>
    protected static List<T> Link<T>(IEnumerable<T> stories) where T : ScenarioStruct
    {
        var all = stories.ToList();
        foreach (var (story, next) in all.Zip(all.Skip(1)))
            (story.NextScenarioId, story.NextScenarioNo, story.NextScenarioTitle, story.NextScenarioUnlocked) =
                (next.ScenarioId, next.ScenarioNo, next.Title, next.IsUnlocked);
        return all;
    }
}
