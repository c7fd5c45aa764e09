/*
 * Shows a chapter's number, title and lock, and keeps the chapter with its whole list so that the
 * scroller can read both when the cell is selected.
 */
namespace Tivane;

/// <summary>A chapter in the list of <see cref="ScenarioSelectScroller"/>.</summary>
public sealed class MainScenarioChapterObject : CurveCell
{
    [FromScene] private StandardText scenarioNumberText = null!, scenarioTitleText = null!;
    [FromScene] private SceneObject lockObject = null!;
    private Action<int>? onClickAction;

    public MainScenarioStruct MainScenarioStruct { get; private set; } = new();

    public MainScenarioList MainScenarioList { get; private set; } = new();

    public void SetScenarioObject(MainScenarioStruct chapter, MainScenarioList list, Action<int> onClickAction)
    {
        (MainScenarioStruct, MainScenarioList, this.onClickAction) = (chapter, list, onClickAction);
        scenarioNumberText.SetTextParams(chapter.ChapterNo);
        scenarioTitleText.SetTextParams(ScenarioSelectHelper.TitleOf(chapter));
        lockObject.Active = !chapter.IsUnlocked;
        // Nothing here restores the colour, so a cell can't be reused for an unlocked chapter. The
        // menu creates new cells for each part.
        if (!chapter.IsUnlocked) scenarioNumberText.FontColor = scenarioTitleText.FontColor = FontColor.LightGray;
    }

    /// <summary>
    /// Converts a number that starts at 1 to an index: chapter 3 passes 2. This needs chapters
    /// numbered without gaps.
    /// </summary>
    private void OnClick() => onClickAction?.Invoke(MainScenarioStruct.ChapterNo - 1);
}
