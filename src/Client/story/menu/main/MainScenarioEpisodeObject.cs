namespace Tivane;

public sealed class MainScenarioEpisodeObject : ScenarioEpisodeObject<MainScenarioStruct>
{
    protected override int ChapterNo => Story.ChapterNo;
}
