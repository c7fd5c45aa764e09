using System.Numerics;

namespace Tivane;

/// <summary>The chapters of a part on a curve. The one in the middle lies in a frame, and its episodes beside it.</summary>
public sealed class ScenarioSelectScroller : FramedCurveScroller
{
    private static readonly Vector2 CenterUp = new(0.5f, 1);

    /// <summary>Marks of the chapter in the frame.</summary>
    [FromScene] private SceneObject newObject = null!, lockObject = null!;
    [FromScene] private StandardText scenarioNumberText = null!, scenarioTitleText = null!;
    [FromScene] private MainScenarioEpisode scenarioEpisode = null!;

    /// <summary>Of the title, while the chapter is open and while it is locked.</summary>
    [FromScene] private float maxAlpha = 1, minAlpha = 0.5f;
    private Action<string> onEndScenario = static _ => { };

    /// <summary>The menu changes its areas, and the wheel stays as it is.</summary>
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

    /// <summary>Has the chapter of a story in the middle at once; the last one when there is no such chapter.</summary>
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
