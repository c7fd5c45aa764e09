namespace Tivane;

/// <summary>A chapter on the wheel.</summary>
public sealed class MainScenarioChapterObject : Component
{
    [FromScene] private StandardText scenarioNumberText = null!, scenarioTitleText = null!;

    /// <summary>The lines above and below the title.</summary>
    [FromScene] private SceneObject upBar = null!, downBar = null!;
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
        if (!chapter.IsUnlocked) scenarioNumberText.FontColor = scenarioTitleText.FontColor = FontColor.LightGray;
    }

    public void ShowAllGrayBar() => upBar.Active = downBar.Active = true;

    public void ShowGrayBar(bool isDown) => (upBar.Active, downBar.Active) = (!isDown, isDown);

    private void OnClick() => onClickAction?.Invoke(MainScenarioStruct.ChapterNo - 1);
}
