using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>The chapters of a part on a curve. The one in the middle lies in a frame, and its episodes beside it.</summary>
public sealed class ScenarioSelectScroller : BezierCurveScroller
{
    /// <summary>Seconds of a drag until the title in the frame makes room for those that pass.</summary>
    private const float HideSeconds = 0.3f;

    private static readonly Vector2 CenterUp = new(0.5f, 1);

    /// <summary>The frame's content.</summary>
    [FromScene] private SceneObject selectedObject = null!, newObject = null!, lockObject = null!;
    [FromScene] private StandardText scenarioNumberText = null!, scenarioTitleText = null!;
    [FromScene] private MainScenarioEpisode scenarioEpisode = null!;

    /// <summary>Of the title, while the chapter is open and while it is locked.</summary>
    [FromScene] private float maxAlpha = 1, minAlpha = 0.5f;
    private Action<string> onEndScenario = static _ => { };
    private Step? hiding;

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

    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        hiding?.Stop();
        hiding = StartStep(HideSelectedScenario());
    }

    protected override void OnScroll()
    {
        if (!IsAnimation) UpdateContentsBar();
    }

    protected override void OnEndScroll() => SetSelectScenario();

    private static MainScenarioChapterObject ChapterOf(Transform cell) => cell.Object.Get<MainScenarioChapterObject>()!;

    private void SetSelectScenario()
    {
        // A wheel may settle sooner than its title would be hidden.
        hiding?.Stop();
        selectedObject.Active = defaultContentList.Count > 0;
        if (defaultContentList.Count == 0) return;
        var cell = ChapterOf(defaultContentList[selectedIndex]);
        var chapter = cell.MainScenarioStruct;
        scenarioNumberText.SetTextParams(chapter.ChapterNo);
        scenarioTitleText.SetTextParams(ScenarioSelectHelper.TitleOf(chapter));
        newObject.Active = cell.MainScenarioList.ListData.Exists(story => story.PartNo == chapter.PartNo && story.ChapterNo == chapter.ChapterNo && story is { IsUnlocked: true, IsNew: true });
        lockObject.Active = !chapter.IsUnlocked;
        foreach (var text in new[] { scenarioNumberText, scenarioTitleText }) text.Color = text.Color.WithAlpha(chapter.IsUnlocked ? maxAlpha : minAlpha);
        scenarioEpisode.SetEpisode(chapter, cell.MainScenarioList, onEndScenario);
    }

    private IEnumerator HideSelectedScenario()
    {
        yield return Wait.Seconds(HideSeconds);
        selectedObject.Active = false;
    }

    private void UpdateContentsBar()
    {
        // The window may have got another shape.
        SetBezierPosition();
        UpdateContentsPosition();
        for (var i = 0; i < defaultContentList.Count; i++)
        {
            var cell = ChapterOf(defaultContentList[i]);
            if (i == selectedIndex) cell.ShowAllGrayBar();
            else cell.ShowGrayBar(isDown: defaultContentList[i].WorldPosition.Y < 0);
        }
    }
}
