using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Base class of the story menus with several areas, of which one is visible. The first area lists groups of stories, the last one the episodes of
/// one group. Input is locked while the menu changes from one area to another.
/// </summary>
public abstract class ScenarioAreaSelectView<TList, TStory> : TivaneViewBase, IViewDidLoadHandler, IViewWillChangeHandler where TList : BaseList<TStory>, new()
    where TStory : ScenarioStruct
{
    /// <summary>
    /// The areas, in the order in which the player opens them. Their animators only move what they contain; this class decides which area is visible.
    /// </summary>
    [FromScene] private CanvasGroup[] areas = [];

    /// <summary>Index of the visible area.</summary>
    private int selectState;
    private Step? switching;

    protected List<TStory> Stories { get; private set; } = [];

    public virtual IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return APIHelper.SendOrFindCacheAsync("userDataCache/charactermst", new CharacterMstList());
        ReadList();
        yield return ShowGroups();
        ShowArea(0);
        AnimatorOf(0).Play(ScenarioSelectHelper.nextInAnimationName);
    }

    public IEnumerator OnViewWillChange(ViewLoadContext viewLoadEvent)
    {
        // A change of areas that is still running would start its own animation, and then the wait for the closing animation would never end.
        switching?.Stop();
        return Play(selectState, ScenarioSelectHelper.backOutAnimationName);
    }

    /// <summary>Fills the first area with the groups of stories. Called again after each story, because others may have been unlocked.</summary>
    protected abstract IEnumerator ShowGroups();

    /// <summary>Fills the last area with the episodes of the group to which the given story belongs.</summary>
    protected abstract IEnumerator SetScenarioArea(TStory story);

    /// <summary>Fills the areas between the first and the last one again, if the menu has any.</summary>
    protected virtual IEnumerator ShowBetween(TStory story)
    {
        yield break;
    }

    /// <summary>Replaces the buttons in a list by one button for each group of stories, and waits for their pictures.</summary>
    /// <param name="groups">The groups, each as a list of its stories.</param>
    /// <param name="button">Template of the buttons.</param>
    /// <param name="set">Sets up the button of a group, and returns the step that loads its picture.</param>
    /// <param name="list">Parent of the buttons.</param>
    /// <param name="emptyMessage">Shown if there are no groups.</param>
    protected static IEnumerator ShowButtons<T>(IEnumerable<IEnumerable<TStory>> groups, Template button, Func<T, TStory[], Step> set, SceneObject list,
        SceneObject emptyMessage) where T : ScenarioGroupButton<TStory>
    {
        list.DestroyChildren();
        var pictures = new List<Step>();
        foreach (var stories in groups) button.Create<T>(list, created => pictures.Add(set(created, [.. stories])));
        emptyMessage.Active = pictures.Count == 0;
        foreach (var picture in pictures) yield return picture;
    }

    protected void OpenScenarioSelectArea(TStory story) => Open(areas.Length - 1, SetScenarioArea(story));

    /// <param name="area">Index of the area to open.</param>
    /// <param name="setUp">Fills the area before it becomes visible.</param>
    protected void Open(int area, IEnumerator setUp) =>
        Switch(area, setUp, ScenarioSelectHelper.nextOutAnimationName, ScenarioSelectHelper.nextInAnimationName);

    /// <summary>
    /// Called when the player has read a story, or has learned that its period has ended. Updates all areas, because other stories may have been
    /// unlocked.
    /// </summary>
    protected void UpdateScenario(string scenarioId)
    {
        ReadList();
        if (Stories.Find(story => story.ScenarioId == scenarioId) is { } story) Open(areas.Length - 1, ShowAll(story));
        else StartStep(ShowGroups());
    }

    private IEnumerator ShowAll(TStory story)
    {
        yield return ShowGroups();
        yield return ShowBetween(story);
        yield return SetScenarioArea(story);
    }

    private void OnClickBackButton()
    {
        if (selectState > 0) Switch(selectState - 1, null, ScenarioSelectHelper.backOutAnimationName, ScenarioSelectHelper.backInAnimationName);
        else ViewService.Instance.ChangeView(new ScenarioSelectView.Context { isBack = true });
    }

    /// <summary>
    /// Changes to another area. A change that is still running is stopped: its animation will not end any more, so it would wait for ever.
    /// </summary>
    private void Switch(int area, IEnumerator? setUp, string leaving, string entering)
    {
        switching?.Stop();
        switching = StartStep(Run());

        IEnumerator Run()
        {
            using var input = InputService.Instance.ScopeLock();
            yield return setUp;
            if (area != selectState) yield return Play(selectState, leaving);
            ShowArea(area);
            yield return Play(area, entering);
        }
    }

    private void ReadList() => Stories = UserService.Instance.StructCache.Get<TList>()?.ListData ?? [];

    private void ShowArea(int area)
    {
        selectState = area;
        for (var i = 0; i < areas.Length; i++) (areas[i].Alpha, areas[i].BlocksTouches) = (i == area ? 1 : 0, i == area);
    }

    private IEnumerator Play(int area, string animationName) => AnimationHelper.WaitEndPlayAnimation(AnimatorOf(area), animationName);

    private Animator AnimatorOf(int area) => areas[area].Get<Animator>()!;
}
