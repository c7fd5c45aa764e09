using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Menu of the main story: first its parts, then the chapters of one part with their episodes.</summary>
public sealed class MainScenarioSelectView : TivaneViewBase, IViewDidLoadHandler
{
    private readonly string partInAnimationName = "part_back_in", partOutAnimationName = "part_next_out";
    private readonly string chapterInAnimationName = "chapter_next_in", chapterOuntAnimationName = "chapter_back_out";

    [FromScene] private StandardText partName = null!, partNo = null!;

    /// <summary>Background picture of the selected part, behind its chapters.</summary>
    [FromScene] private Image partImage = null!;
    [FromScene] private Template partObject = null!, chapterObject = null!;
    [FromScene] private SceneObject partGroup = null!, chapterGroup = null!, noScenarioMessage = null!;
    [FromScene] private Animator animator = null!;
    [FromScene] private CanvasGroup partArea = null!, chapterArea = null!;
    [FromScene] private ScenarioSelectScroller scroller = null!;
    [FromScene] private ScenarioSelectViewChangeAnimation viewChangeAnimation = null!;
    private MainScenarioList scenarioList = new();
    private bool isPartSelect = true;

    /// <summary>The newest unlocked episode or, after reading, the one that was read last. The list of chapters starts at its chapter.</summary>
    private MainScenarioStruct? nowScenarioStruct;
    private bool isFirstAccess;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return ScenarioSelectHelper.OpenGlobalMenu();
        ReadList();
        isFirstAccess = viewLoadEvent.GetContext<Context>() is { IsFirstAccess: true };
        scroller.SetEndScenarioAction(UpdateSelectedScenario);
        ShowArea(isPart: true);
        CreatePartObject();
        if (isFirstAccess) yield break;
        viewChangeAnimation.IsAnimation = false;
        yield return SetLatestUnlockScenario();
    }

    private void ReadList() => scenarioList = UserService.Instance.StructCache.Get<MainScenarioList>() ?? new();

    private IEnumerator SetLatestUnlockScenario()
    {
        nowScenarioStruct = scenarioList.ListData.Where(static story => story is { ChapterNo: not 0, ScenarioNo: not 0, IsUnlocked: true })
            .OrderBy(static story => story.PartNo).ThenBy(static story => story.ChapterNo).ThenBy(static story => story.ScenarioNo).LastOrDefault();
        if (nowScenarioStruct is not null) yield return SetSelectPartChapter(nowScenarioStruct);
    }

    private void CreatePartObject()
    {
        partGroup.DestroyChildren();
        var parts = scenarioList.ListData.FindAll(static story => story is { ChapterNo: 0, ScenarioNo: 0 });
        foreach (var part in parts) partObject.Create<MainScenarioPartObject>(partGroup, entry => entry.SetPartObject(part, OnSelectPart));
        noScenarioMessage.Active = parts.Count == 0;
    }

    private void OnSelectPart(MainScenarioStruct part) => StartStep(SetSelectPartChapter(part));

    /// <param name="story">Identifies the part of the main story to open: the entry of the part itself, or one of its episodes.</param>
    private IEnumerator SetSelectPartChapter(MainScenarioStruct story)
    {
        using var input = InputService.Instance.ScopeLock();
        if (isFirstAccess) yield return APIService.Instance.Send("scenario/access", new MainScenarioFirstAccessStruct(story.PartNo), static _ => { });
        // The title of the part or, if the menu has just been opened or a story read, that of the episode.
        partName.SetTextParams(story.Title);
        partNo.SetTextParams(story.PartNo);
        // Not awaited: the picture is loaded while the list of parts disappears.
        partImage.Load(PathHelper.ScenarioPartBackGroundImagePath(story.KeyVisualImage));
        yield return OpenChpaterSelect(story);
    }

    private IEnumerator OpenChpaterSelect(MainScenarioStruct story)
    {
        scroller.IsAnimation = true;
        yield return AnimationHelper.WaitEndPlayAnimation(animator, partOutAnimationName);
        chapterGroup.DestroyChildren();
        ShowArea(isPart: false);
        while (chapterGroup.Children.Count > 0) yield return null;
        CreateChapterObject(story);
        if (nowScenarioStruct is not null) scroller.MoveJustLatestScenario(nowScenarioStruct);
        yield return AnimationHelper.WaitEndPlayAnimation(animator, chapterInAnimationName);
        (scroller.IsAnimation, isPartSelect) = (false, false);
    }

    private void CreateChapterObject(MainScenarioStruct story)
    {
        foreach (var chapter in scenarioList.ListData.Where(chapter => chapter.PartNo == story.PartNo && chapter is { ScenarioNo: 0, ChapterNo: not 0 })
            .OrderBy(static chapter => chapter.ChapterNo))
            chapterObject.Create<MainScenarioChapterObject>(chapterGroup, entry => entry.SetScenarioObject(chapter, scenarioList, scroller.OnClickContent));
        scroller.Initialize();
    }

    private IEnumerator CloseChpaterSelect()
    {
        using var input = InputService.Instance.ScopeLock();
        yield return AnimationHelper.WaitEndPlayAnimation(animator, chapterOuntAnimationName);
        ShowArea(isPart: true);
        scroller.IsAnimation = true;
        yield return AnimationHelper.WaitEndPlayAnimation(animator, partInAnimationName);
        (scroller.IsAnimation, isPartSelect) = (false, true);
    }

    private void ShowArea(bool isPart)
    {
        (partArea.Alpha, partArea.BlocksTouches) = (isPart ? 1 : 0, isPart);
        (chapterArea.Alpha, chapterArea.BlocksTouches) = (isPart ? 0 : 1, !isPart);
    }

    private void OnClickBackButton()
    {
        if (!isPartSelect) StartStep(CloseChpaterSelect());
        else
        {
            viewChangeAnimation.IsBack = true;
            ViewService.Instance.ChangeView(new ScenarioSelectView.Context { isBack = true });
        }
    }

    private void OnClickPartBackButton() => StartStep(CloseChpaterSelect());

    private void UpdateSelectedScenario(string scenarioId)
    {
        ReadList();
        if (scenarioList.ListData.Find(story => story.ScenarioId == scenarioId) is not { } story) return;
        nowScenarioStruct = story;
        StartStep(SetSelectPartChapter(story));
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>
        /// Whether the player has never chosen a part. The menu then starts with the list of parts, and reports the choice to the server.
        /// </summary>
        public bool IsFirstAccess;
    }
}
