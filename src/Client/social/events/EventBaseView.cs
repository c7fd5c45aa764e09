using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Base of the events' screens. On the player's first visit, the event's story plays, then the rules are shown.</summary>
public abstract class EventBaseView : TivaneViewBase, IViewDidAddHandler
{
    /// <summary>How long the event's screen is visible before its story starts.</summary>
    private const float PosterSeconds = 0.9f;

    [FromScene] private GlobalMenuHeaderReceiver receiver = null!;
    [FromScene] private EventBaseManager manager = null!;

    /// <summary>The pictures of the rules, one for each page.</summary>
    [FromScene] private Sprite[] rules = [];

    protected EventBaseManager Manager => manager;

    /// <summary>
    /// Whether another screen is about to replace this one, which may happen while it still opens or plays its story, because the event is over. Then
    /// neither its rules nor its menu must open any more.
    /// </summary>
    protected bool IsLeaving { get; private set; }

    public virtual IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        receiver.AddBackReceiver(Close);
        yield return GetEventData();
        // The view would stay invisible until the event's story is over, but the player should see the event's picture before it.
        yield return ViewChangeEffectService.Instance.FadeTo(() => Object.Scene.IsShown = true);
        if (manager.Data!.IsInitial) yield return FirstAccess();
    }

    protected override void OnCreate() => ViewService.Instance.OnViewWillChange += Leave;

    protected override void OnDestroy() => ViewService.Instance.OnViewWillChange -= Leave;

    protected virtual IEnumerator GetEventData() => APIService.Instance.SendAsync("event/top", new EventTopStruct { Id = manager.EventId }, manager.SetUp);

    protected virtual void ShowDescription()
    {
        if (rules.Length > 0) ViewService.Instance.AddView(new CommonRulePopupView.Context { TitleTextId = "Event010", Rules = rules });
    }

    protected virtual void ShowSpecialMission() => ViewService.Instance.AddView(new MissionView.Context());

    protected virtual void MoveEventGacha() => ViewService.Instance.ChangeView(new GachaSelectView.Context { GachaId = manager.Data!.EventGachaId });

    protected virtual void MoveStoryView() => ViewService.Instance.ChangeView(new EventScenarioSelectView.Context());

    protected virtual void MoveLiveView() => ViewService.Instance.ChangeView(new LiveSelectView.Context());

    /// <summary>Returns to the home screen, unless another view lies over this one. That view handles the back button itself.</summary>
    protected virtual void Close()
    {
        if (ViewService.Instance.GetViews<ViewService.ViewBase>().Count() == 1) ViewService.Instance.ChangeView(new HomeView.Context());
    }

    protected virtual IEnumerator FirstAccess()
    {
        // If the event has no story, the reply still contains a record for it, but without an id.
        if (manager.Data!.EventScenarioStruct is { } prologue && APIHelper.IsSettingId(prologue.ScenarioId)) yield return PlayPrologue(prologue);
        else FinishFirstAccess();
    }

    protected virtual IEnumerator PlayPrologue(EventScenarioStruct prologue)
    {
        // Hides the menu while the event's story plays. OnInitialized shows it again.
        GlobalMenuService.Instance.Header?.HideHeader();
        GlobalMenuService.Instance.Footer?.HideFooter();
        yield return Wait.Seconds(PosterSeconds);
        if (IsLeaving) yield break;
        // On some platforms the player has to confirm the download of the story first. Then this step ends before the callbacks are called.
        yield return ScenarioHelper.RequestScript(prologue.ScenarioId, script => OpenPrologue(prologue, script), onCancel: GoHome, onEnded: GoHome);
    }

    private void OpenPrologue(EventScenarioStruct prologue, ScenarioPlayStruct script) => ViewService.Instance.AddView(new ScenarioView.Context
    {
        ScenarioPlayStruct = script,
        ScenarioInfo = ScenarioView.ScenarioInfo.Of(prologue),
        OnClose = FinishFirstAccess,
        IsEventPrologue = true,
    });

    protected virtual void FinishFirstAccess()
    {
        if (IsLeaving) return;
        ShowDescription();
        OnInitialized();
    }

    /// <summary>Shows the menu and the event's buttons, and removes the home screen, over which an event can be opened.</summary>
    protected virtual void OnInitialized()
    {
        if (IsLeaving) return;
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: true);
        manager.ActivateRoot();
        if (ViewService.Instance.GetView<HomeView>() is { } home) ViewService.Instance.RemoveView(home);
    }

    private IEnumerator Leave(ViewLoadContext next)
    {
        IsLeaving = true;
        yield break;
    }

    private static void GoHome() => ViewService.Instance.ChangeView(new HomeView.Context());
}
