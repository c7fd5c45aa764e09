using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Pop-up about a newly unlocked story, with a button that opens the story's menu. In the first part of the tutorial, the button leads to the next
/// step of the tutorial instead.
/// </summary>
public sealed class ScenarioUnlockPopupView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText titleText = null!, bandText = null!;

    /// <summary>Objects that are shown only in the first part of the tutorial, and objects that are hidden in it.</summary>
    [FromScene] private SceneObject[] tutorialEnableObjects = [], tutorialDisableObjects = [];
    private Context context = new();
    private Action onChangeView = static () => { };

    /// <summary>The kind of the unlocked story. The numbers differ from those of <see cref="ScenarioType"/>.</summary>
    public enum StoryType
    {
        Main = 0,
        Secret = 1,
        Side = 2,
        Event = 3,
    }

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? context;
        OnInitialization(context);
        SoundHelper.PlaySeOneShot(this, (int)SeId.SeReward);
        yield return AnimationHelper.WaitEndAnimation(Popup.Animator, CommonPopup.OpenStateName);
    }

    protected override void OnClose() => Close(context.OnClose);

    private void OnInitialization(Context context)
    {
        titleText.SetTextParams(context.Title);
        (string Band, TivaneViewContext Menu) story = context.StoryType switch
        {
            StoryType.Secret => ("ScenarioUnlockPopup003", new SecretScenarioSelectView.Context()),
            StoryType.Side => ("ScenarioUnlockPopup002", new SideScenarioSelectView.Context()),
            StoryType.Event => ("ScenarioUnlockPopup004", new EventScenarioSelectView.Context()),
            _ => ("ScenarioUnlockPopup001", new MainScenarioSelectView.Context()),
        };
        bandText.SetTextId(story.Band);
        var isTutorial = TutorialService.IsTutorialPart1();
        foreach (var each in tutorialEnableObjects) each.Active = isTutorial;
        foreach (var each in tutorialDisableObjects) each.Active = !isTutorial;
        onChangeView = isTutorial ? GoOn : () => ViewService.Instance.ChangeView(story.Menu);
    }

    private void OnDecide() => Close(onChangeView);

    /// <summary>Continues the tutorial. This pop-up has been destroyed by then, so the step has to run on the tutorial service.</summary>
    private static void GoOn()
    {
        var tutorial = TutorialService.Instance;
        tutorial.StartStep(tutorial.NextProgressViewCoroutine(TutorialService.Progress, null));
    }

    public sealed class Context : TivaneViewContext
    {
        public string Title = "";
        public StoryType StoryType;
        public Action? OnClose;

        public override IEnumerator FillSample()
        {
            Title = ScenarioSelectHelper.FirstStory.Title;
            yield break;
        }
    }
}
