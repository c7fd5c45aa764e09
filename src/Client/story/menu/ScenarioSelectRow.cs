/*
 * Fills a row from an episode of the main story and hands that episode to the caller's handler on
 * a click.
 */
namespace Tivane;

/// <summary>An episode in the list of stories.</summary>
public sealed class ScenarioSelectRow : Component
{
    [FromScene] private StandardButton button = null!;
    [FromScene] private StandardText title = null!, note = null!;
    [FromScene] private SceneObject newMark = null!, readMark = null!, lockMark = null!;

    /// <summary>
    /// A locked story gets no "new" mark even if IsNew is set; the read mark follows IsClear alone.
    /// </summary>
    public void Show(MainScenarioStruct story, Action<MainScenarioStruct> onClick)
    {
        note.SetTextParams(story.ChapterNo, story.ScenarioNo);
        if (story.IsUnlocked) title.Text = story.Title;
        else title.SetTextId("ScenarioSelect020");
        (newMark.Active, readMark.Active, lockMark.Active) = (story is { IsNew: true, IsUnlocked: true }, story.IsClear, !story.IsUnlocked);
        button.OnClick.Add(() => onClick(story));
    }
}
