using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Base of the screens that open over the home screen, which shows a room. Each of them shows an object of the room in close-up, such as the present
/// box. Meanwhile the menu has its small form. The player can leave at any time, even while the screen is loading, and returns to where it was
/// opened.
/// </summary>
[Requires(typeof(BackButtonHandler))]
[Requires(typeof(GlobalMenuHeaderReceiver))]
public abstract class OverHomeView : TivaneViewBase, IViewDidAddHandler, IViewWillChangeHandler
{
    /// <summary>Animates the screen's content, which is hidden until it is loaded. The entry animation starts when the object is activated.</summary>
    [FromScene] private Animator animator = null!;
    [FromScene] private string closeAnimationName = "menu_out";

    /// <summary>Minimum time in seconds before the content appears, so that the transitions of background and menu are seen first.</summary>
    [FromScene] private float waitTime = 0.3f;
    private double begin;
    private Step? opening;

    /// <summary>Whether another screen is about to replace this one and the home screen.</summary>
    private bool isReplaced;

    /// <summary>Whether the screen is closing, so that it no longer counts as open.</summary>
    public bool IsLeaving { get; private set; }

    public override bool IsEmpty => !IsLeaving && !animator.IsActive;

    /// <summary>
    /// Loads the content in a separate step and returns at once. So touches are unlocked, and the player can leave before the content is loaded.
    /// </summary>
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
            yield return animator.PlayAndWait(closeAnimationName, CommonPopup.CloseBlend);
        }
        if (!isReplaced) ViewService.Instance.GetView<HomeView>()?.PlayMusicAndOpenMenu();
    }

    /// <summary>
    /// Loads the screen's content. The content appears when this step ends, or earlier if the step itself waits for <see cref="Appear"/>.
    /// </summary>
    protected virtual IEnumerator Fill(ViewLoadContext viewLoadEvent)
    {
        yield break;
    }

    /// <summary>
    /// Shows the screen's content, but not before <see cref="waitTime"/> has passed. Does nothing if the content is already visible.
    /// </summary>
    protected IEnumerator Appear()
    {
        if (animator.IsActive) yield break;
        yield return Wait.Seconds(begin + waitTime - Game.Time.Now);
        animator.Object.Active = true;
        SoundHelper.PlaySeOneShot(SoundUlvoService.Instance, (int)SeId.SeArrive);
    }

    /// <summary>
    /// Called when the player wants to leave the screen. Subclasses with several pages override this to return to the previous page first.
    /// </summary>
    protected virtual void OnClickBackButton()
    {
        IsLeaving = true;
        // If a mission has opened this screen directly, the home screen isn't below it and has to be opened.
        if (GlobalMenuOrder.Screens.Count() == 1) ViewService.Instance.ChangeView(new HomeView.Context());
        else ViewService.Instance.RemoveView(this);
    }

    protected override void OnCreate()
    {
        Get<BackButtonHandler>()!.SetEvent(GoBack);
        Get<GlobalMenuHeaderReceiver>()!.AddBackReceiver(GoBack);
    }

    /// <summary>Ignores the back button while another screen lies over this one, because that screen handles the button itself.</summary>
    private void GoBack()
    {
        if (!IsLeaving && GlobalMenuOrder.Screens.LastOrDefault() == this) OnClickBackButton();
    }

    private IEnumerator Open(ViewLoadContext viewLoadEvent)
    {
        yield return Fill(viewLoadEvent);
        yield return Appear();
    }

    /// <summary>
    /// Base of the contexts of all screens that open over the home screen. Each screen contains its own subclass, called <c>Context</c>.
    /// </summary>
    public abstract class OverHomeContext : TivaneViewContext
    {
        public override TransitionType TransitionType => TransitionType.BackgroundFocus;
    }
}
