using System.Numerics;

namespace Tivane;

/// <summary>The episodes of the chapter that the wheel shows, or what opens it.</summary>
public sealed class MainScenarioEpisode : Component
{
    [FromScene] private StandardText titleText = null!, lockConditionText = null!;
    [FromScene] private Template episodeObject = null!;
    [FromScene] private SceneObject episodeGroup = null!, episodeSelectArea = null!, episodeLockArea = null!;
    private int prevChapter;

    public void SetEpisode(MainScenarioStruct chapter, MainScenarioList list, Action<string> onEndScenario)
    {
        if (chapter.ChapterNo != prevChapter) episodeGroup.Transform.Position = Vector3.Zero;
        prevChapter = chapter.ChapterNo;
        (episodeSelectArea.Active, episodeLockArea.Active) = (chapter.IsUnlocked, !chapter.IsUnlocked);
        titleText.SetTextParams(ScenarioSelectHelper.TitleOf(chapter));
        lockConditionText.SetTextParams(string.Concat(chapter.Description.Select(static line => line + "\n")));
        if (!chapter.IsUnlocked) return;
        episodeGroup.DestroyChildren();
        foreach (var story in list.ListData.Where(story => story.ScenarioNo != 0 && story.PartNo == chapter.PartNo && story.ChapterNo == chapter.ChapterNo).OrderBy(static story => story.ScenarioNo))
            episodeObject.Create<MainScenarioEpisodeObject>(episodeGroup, episode => episode.SetEpisodeObject(story, onEndScenario));
    }
}
