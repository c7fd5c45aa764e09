using System.Numerics;

namespace Tivane;

/// <summary>
/// Scrolls through the chapters of a part of the main story, along a curve. The selected chapter is in a frame in the middle, beside the list of its
/// episodes.
/// </summary>
public sealed class ScenarioSelectScroller : FramedCurveScroller
{
    private static readonly Vector2 CenterUp = new(0.5f, 1);

    /// <summary>Marks on the selected chapter: the first is shown if it has unread episodes, the second if it is locked.</summary>
    [FromScene] private SceneObject newObject = null!, lockObject = null!;
    [FromScene] private StandardText scenarioNumberText = null!, scenarioTitleText = null!;
    [FromScene] private MainScenarioEpisode scenarioEpisode = null!;

    /// <summary>Opacity of the selected chapter's title: while the chapter is unlocked, and while it is locked.</summary>
    [FromScene] private float maxAlpha = 1, minAlpha = 0.5f;
    private Action<string> onEndScenario = static _ => { };

    /// <summary>Whether the menu is changing between parts and chapters. The curve of chapters is not updated then.</summary>
    public bool IsAnimation { get; set; }

    protected override Vector2 defaultAnchor => CenterUp;

    protected override Vector2 direction => -Vector2.UnitY;

    protected override float contentPosition => Content.Position.Y;

    public void SetEndScenarioAction(Action<string> onEndScenario) => this.onEndScenario = onEndScenario;

    public override void Initialize()
    {
        base.Initialize();
        SetSelectScenario();
        UpdateContentsBar();
    }

    /// <summary>Selects the chapter to which a story belongs, without animation. If the list has no such chapter, the last one is selected.</summary>
    public void MoveJustLatestScenario(MainScenarioStruct latestScenario)
    {
        var index = defaultContentList.FindIndex(cell => ChapterOf(cell).MainScenarioStruct.ChapterNo == latestScenario.ChapterNo);
        ScrollSelectMoment(selectedIndex - (index < 0 ? defaultContentList.Count - 1 : index));
        UpdateContentsBar();
    }

    protected override void OnScroll()
    {
        if (!IsAnimation) UpdateContentsBar();
    }

    protected override void OnEndScroll() => SetSelectScenario();

    private static MainScenarioChapterObject ChapterOf(Transform cell) => cell.Object.Get<MainScenarioChapterObject>()!;

    private void SetSelectScenario()
    {
        ShowSelected();
        if (defaultContentList.Count == 0) return;
        var cell = ChapterOf(defaultContentList[selectedIndex]);
        var chapter = cell.MainScenarioStruct;
        scenarioNumberText.SetTextParams(chapter.ChapterNo);
        scenarioTitleText.SetTextParams(ScenarioSelectHelper.TitleOf(chapter));
        newObject.Active = cell.MainScenarioList.ListData.Exists(
            story => story.PartNo == chapter.PartNo && story.ChapterNo == chapter.ChapterNo && story is { IsUnlocked: true, IsNew: true });
        lockObject.Active = !chapter.IsUnlocked;
        foreach (var text in new[] { scenarioNumberText, scenarioTitleText }) text.Color = text.Color.WithAlpha(chapter.IsUnlocked ? maxAlpha : minAlpha);
        scenarioEpisode.SetEpisode(chapter, cell.MainScenarioList, onEndScenario);
    }
}
