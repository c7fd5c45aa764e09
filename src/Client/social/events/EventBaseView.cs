using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Base of the events' own screens. Who comes for the first time is told the event's story, and then how it works.</summary>
public abstract class EventBaseView : TivaneViewBase, IViewDidAddHandler
{
    /// <summary>Whoever has just come home sees where he is before the story begins.</summary>
    private const float PosterSeconds = 0.9f;

    [FromScene] private GlobalMenuHeaderReceiver receiver = null!;
    [FromScene] private EventBaseManager manager = null!;

    /// <summary>A picture for each page of the rules.</summary>
    [FromScene] private Sprite[] rules = [];

    /// <summary>Another screen takes its place, and what is still to come would open there. The story over this one hears of it first, and ends.</summary>
    private bool isLeaving;

    protected EventBaseManager Manager => manager;

    public virtual IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        receiver.AddBackReceiver(Close);
        yield return GetEventData();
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

    /// <summary>What lies over this screen has its own way back.</summary>
    protected virtual void Close()
    {
        if (ViewService.Instance.GetViews<ViewService.ViewBase>().Count() == 1) ViewService.Instance.ChangeView(new HomeView.Context());
    }

    protected virtual IEnumerator FirstAccess()
    {
        // What a reply leaves out comes as an empty record.
        if (manager.Data!.EventScenarioStruct is { } prologue && APIHelper.IsSettingId(prologue.ScenarioId)) yield return PlayPrologue(prologue);
        else FinishFirstAccess();
    }

    protected virtual IEnumerator PlayPrologue(EventScenarioStruct prologue)
    {
        // The menu comes back when the event begins, in the form that it has there.
        GlobalMenuService.Instance.Header?.HideHeader();
        GlobalMenuService.Instance.Footer?.HideFooter();
        Object.Scene.IsShown = true;
        yield return Wait.Seconds(PosterSeconds);
        if (isLeaving) yield break;
        // Where players are asked about the download, their answer comes later.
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
        if (isLeaving) return;
        ShowDescription();
        OnInitialized();
    }

    /// <summary>From now on it is the only screen.</summary>
    protected virtual void OnInitialized()
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: true);
        manager.ActivateRoot();
        if (ViewService.Instance.GetView<HomeView>() is { } home) ViewService.Instance.RemoveView(home);
    }

    private IEnumerator Leave(ViewLoadContext next)
    {
        isLeaving = true;
        yield break;
    }

    private static void GoHome() => ViewService.Instance.ChangeView(new HomeView.Context());
}
