using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// A story menu with several areas, of which one is seen: first the groups into which the stories fall, last the episodes of one of them. All is
/// locked from a tap until the next area has come in.
/// </summary>
public abstract class ScenarioAreaSelectView<TList, TStory> : TivaneViewBase, IViewDidLoadHandler, IViewWillChangeHandler where TList : BaseList<TStory>, new()
    where TStory : ScenarioStruct
{
    /// <summary>In the order in which the player goes deeper. Their animators only move what lies inside: which of them is seen, is said here.</summary>
    [FromScene] private CanvasGroup[] areas = [];

    /// <summary>The area that is seen.</summary>
    private int selectState;
    private Step? switching;

    /// <summary>One of the stories whose episodes are listed, or were.</summary>
    private TStory? opened;

    protected List<TStory> Stories { get; private set; } = [];

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return ScenarioSelectHelper.OpenGlobalMenu();
        yield return APIHelper.SendOrFindCacheAsync("userDataCache/charactermst", new CharacterMstList());
        ReadList();
        yield return ShowGroups();
        ShowArea(0);
        AnimatorOf(0).Play(ScenarioSelectHelper.nextInAnimationName);
    }

    public IEnumerator OnViewWillChange(ViewLoadContext viewLoadEvent)
    {
        // An area that was still coming in would hold up the way out for ever.
        switching?.Stop();
        return Play(selectState, ScenarioSelectHelper.backOutAnimationName);
    }

    /// <summary>Shows what the first area lists, anew after each story.</summary>
    protected abstract IEnumerator ShowGroups();

    /// <summary>Shows the episodes of the group to which a story belongs.</summary>
    protected abstract IEnumerator SetScenarioArea(TStory story);

    /// <summary>Shows again what lies between the groups and the episodes.</summary>
    protected virtual IEnumerator ShowBetween(TStory story)
    {
        yield break;
    }

    /// <summary>Lists groups of stories anew, and waits for their pictures.</summary>
    /// <param name="groups">The stories of each.</param>
    /// <param name="button">Stands for a group.</param>
    /// <param name="set">Shows the group on it, and gives the loading of its picture.</param>
    /// <param name="list">Where the buttons go.</param>
    /// <param name="nothing">Seen in place of an empty list.</param>
    protected static IEnumerator ShowButtons<T>(IEnumerable<IEnumerable<TStory>> groups, Template button, Func<T, TStory[], Step> set, SceneObject list,
        SceneObject nothing) where T : ScenarioGroupButton<TStory>
    {
        list.DestroyChildren();
        var pictures = new List<Step>();
        foreach (var stories in groups) button.Create<T>(list, created => pictures.Add(set(created, [.. stories])));
        nothing.Active = pictures.Count == 0;
        foreach (var picture in pictures) yield return picture;
    }

    protected void OpenScenarioSelectArea(TStory story)
    {
        opened = story;
        Open(areas.Length - 1, SetScenarioArea(story));
    }

    /// <summary>Others may have opened or closed while the player looks at them: he stays where he is.</summary>
    protected IEnumerator ShowAnew()
    {
        ReadList();
        return Stories.Find(story => story.ScenarioId == opened?.ScenarioId) is { } story ? ShowAll(story) : ShowGroups();
    }

    /// <param name="area">Where the player goes.</param>
    /// <param name="setUp">Fills it before anybody sees it.</param>
    protected void Open(int area, IEnumerator setUp) =>
        Switch(area, setUp, ScenarioSelectHelper.nextOutAnimationName, ScenarioSelectHelper.nextInAnimationName);

    /// <summary>A story has been read, and others may have opened.</summary>
    protected void UpdateScenario(string scenarioId)
    {
        ReadList();
        if (Stories.Find(story => story.ScenarioId == scenarioId) is { } story) Open(areas.Length - 1, ShowAll(story));
        else StartStep(ShowGroups());
    }

    private IEnumerator ShowAll(TStory story)
    {
        opened = story;
        yield return ShowGroups();
        yield return ShowBetween(story);
        yield return SetScenarioArea(story);
    }

    private void OnClickBackButton()
    {
        if (selectState > 0) Switch(selectState - 1, null, ScenarioSelectHelper.backOutAnimationName, ScenarioSelectHelper.backInAnimationName);
        else ViewService.Instance.ChangeView(new ScenarioSelectView.Context { isBack = true });
    }

    /// <summary>One that is still under way ends here, or it would wait for an animation that never ends.</summary>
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
