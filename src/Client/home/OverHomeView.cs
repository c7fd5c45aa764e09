using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Base of the screens that open over home: each is a thing of that room, seen from close by. While one is open the menu has its small form; the
/// player gets back whatever has opened the screen, and at whatever moment he wants to go.
/// </summary>
[Requires(typeof(BackButtonHandler))]
[Requires(typeof(GlobalMenuHeaderReceiver))]
public abstract class OverHomeView : TivaneViewBase, IViewDidAddHandler, IViewWillChangeHandler
{
    /// <summary>Of the thing, which is hidden until there is something to see. It arrives with its first state.</summary>
    [FromScene] private Animator animator = null!;
    [FromScene] private string closeAnimationName = "menu_out";

    /// <summary>Seconds that the room and the menu have to themselves before the thing comes.</summary>
    [FromScene] private float waitTime = 0.3f;
    private double begin;
    private Step? opening;
    private bool isReplaced;

    /// <summary>It is on its way out, and no longer counts.</summary>
    public bool IsLeaving { get; private set; }

    public override bool IsBare => !IsLeaving && !animator.IsActive;

    /// <summary>Touches are free from here on: who has opened the wrong thing need not wait for it.</summary>
    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        begin = Game.Time.Now;
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        opening = StartStep(Open(viewLoadEvent));
        yield break;
    }

    public IEnumerator OnViewWillChange(ViewLoadContext nextViewLoadEvent)
    {
        isReplaced = true;
        yield break;
    }

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        IsLeaving = true;
        opening?.Stop();
        if (animator.IsActive)
        {
            SoundHelper.PlaySeOneShot(SoundUlvoService.Instance, (int)SeId.SeLeave);
            yield return animator.PlayAndWait(closeAnimationName);
        }
        if (!isReplaced) ViewService.Instance.GetView<HomeView>()?.BeAtHome();
    }

    /// <summary>Fetches what there is to see. The thing comes when this has ended, or as soon as it waits for <see cref="Appear"/>.</summary>
    protected virtual IEnumerator Fill(ViewLoadContext viewLoadEvent)
    {
        yield break;
    }

    protected IEnumerator Appear()
    {
        if (animator.IsActive) yield break;
        yield return Wait.Seconds(begin + waitTime - Game.Time.Now);
        animator.Object.Active = true;
        SoundHelper.PlaySeOneShot(SoundUlvoService.Instance, (int)SeId.SeArrive);
    }

    /// <summary>The player wants to go back from here: a screen with pages of its own may turn them back first.</summary>
    protected virtual void OnClickBackButton()
    {
        IsLeaving = true;
        // A mission may have led here from elsewhere.
        if (GlobalMenuOrder.Screens.Count() == 1) ViewService.Instance.ChangeView(new HomeView.Context());
        else ViewService.Instance.RemoveView(this);
    }

    protected override void OnCreate()
    {
        Get<BackButtonHandler>()!.SetEvent(GoBack);
        Get<GlobalMenuHeaderReceiver>()!.AddBackReceiver(GoBack);
    }

    /// <summary>Another screen over this one has its own way back.</summary>
    private void GoBack()
    {
        if (!IsLeaving && GlobalMenuOrder.Screens.LastOrDefault() == this) OnClickBackButton();
    }

    private IEnumerator Open(ViewLoadContext viewLoadEvent)
    {
        yield return Fill(viewLoadEvent);
        yield return Appear();
    }

    /// <summary>Each screen's own is called <c>Context</c>, as everywhere.</summary>
    public abstract class OverHomeContext : TivaneViewContext
    {
        public override TransitionType TransitionType => TransitionType.BackgroundFocus;
    }
}
