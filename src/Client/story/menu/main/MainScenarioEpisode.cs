namespace Tivane;

/// <summary>The episodes of the chapter that the wheel shows, or what opens it.</summary>
public sealed class MainScenarioEpisode : Component
{
    [FromScene] private StandardText titleText = null!, lockConditionText = null!;
    [FromScene] private ScenarioEpisodeList episodes = null!;
    [FromScene] private SceneObject episodeSelectArea = null!, episodeLockArea = null!;

    public void SetEpisode(MainScenarioStruct chapter, MainScenarioList list, Action<string> onEndScenario)
    {
        (episodeSelectArea.Active, episodeLockArea.Active) = (chapter.IsUnlocked, !chapter.IsUnlocked);
        titleText.SetTextParams(ScenarioSelectHelper.TitleOf(chapter));
        lockConditionText.SetTextParams(string.Concat(chapter.Description.Select(static line => line + "\n")));
        // A locked chapter lists nothing, and whoever comes back from it begins at the top.
        episodes.Show($"{chapter.ChapterNo}",
            list.ListData.Where(story => chapter.IsUnlocked && story.ScenarioNo != 0 && story.PartNo == chapter.PartNo && story.ChapterNo == chapter.ChapterNo),
            onEndScenario);
    }
}
