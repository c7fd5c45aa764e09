namespace Tivane.SampleServer;

/// <summary>A row of the table of side stories, in which single idols talk about themselves.</summary>
internal sealed class SideStory
{
    public string ScenarioId = "";
    public string CharacterId = "";
    public int ScenarioNo;

    /// <summary>The friendship level with the idol from which on the story can be read.</summary>
    public int Intimacy;
}

internal sealed class SideStories : StoryArea
{
    [WithMasterData, CachedByClient]
    public SideScenarioList Collect() =>
        new() { ListData = [.. Master.Of<SideStory>().GroupBy(static row => row.CharacterId).SelectMany(rows => Link(rows.Select(Show)))] };

    private SideScenarioStruct Show(SideStory row)
    {
        var isKnown = With<Friendships>().LevelOf(row.CharacterId) >= row.Intimacy;
        var story = new SideScenarioStruct { CharacterId = row.CharacterId };
        return Show(story, row.ScenarioId, row.ScenarioNo, isKnown ? [] : [Master.TextOf("StoryLock005", row.Intimacy)]);
    }
}
