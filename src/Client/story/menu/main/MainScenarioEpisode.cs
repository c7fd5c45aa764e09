namespace Tivane;

/// <summary>Lists the episodes of the selected chapter. For a locked chapter, it shows how the chapter can be unlocked.</summary>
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
        // Called for a locked chapter too, with an empty list. Otherwise the list would keep its scroll position when the player returns to the
        // chapter that was shown before.
        episodes.Show($"{chapter.ChapterNo}",
            list.ListData.Where(story => chapter.IsUnlocked && story.ScenarioNo != 0 && story.PartNo == chapter.PartNo && story.ChapterNo == chapter.ChapterNo),
            onEndScenario);
    }
}
