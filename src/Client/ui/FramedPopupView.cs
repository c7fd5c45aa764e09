using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Base of pop-ups with the game's standard frame, a <see cref="CommonPopup"/> that lies anywhere below the view's object. However the visible pop-up
/// is closed, the frame's closing animation plays first. Close buttons and the back key call <see cref="OnClose"/>.
/// </summary>
public abstract class FramedPopupView : TivaneViewBase
{
    /// <summary>How long the contents that <see cref="ShowWhenOpen"/> shows are visible at least.</summary>
    private const float SecondsToSee = 0.4f;

    private CommonPopup? popup;
    private Step? showing;
    private Action? onClosed;

    protected bool IsClosing { get; private set; }

    protected CommonPopup Popup =>
        popup ??= Object.GetBelow<CommonPopup>(includeInactive: true)
            ?? throw new InvalidOperationException($"{this} needs the template Popup.prefab below it.");

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        // The pop-up may be closed while it is still loading; then there is no closing animation.
        if (Popup.IsActive && Object.Scene.IsShown)
        {
            // Pop-ups that open by themselves may do so under a finger that is tapping. The tap counts, but the player still sees what they contain.
            if (showing is not null) yield return showing;
            yield return Popup.Animator.PlayAndWait(CommonPopup.CloseStateName, CommonPopup.CloseBlend);
        }
        onClosed?.Invoke();
    }

    /// <summary>
    /// Called when the player closes the pop-up. Subclasses that have to notify their opener override it: <c>Close(context.OnClose)</c>.
    /// </summary>
    protected virtual void OnClose() => Close();

    /// <summary>
    /// Shows contents that appear only when the opening animation has ended. If the player closes the pop-up earlier, it stays until they have had
    /// time to see them.
    /// </summary>
    protected void ShowWhenOpen(Action show)
    {
        showing = StartStep(Run());

        IEnumerator Run()
        {
            yield return AnimationHelper.WaitEndAnimation(Popup.Animator, CommonPopup.OpenStateName);
            show();
            yield return Wait.Seconds(SecondsToSee);
        }
    }

    /// <summary>Closes the pop-up. Only the first call counts, so that a quick double tap doesn't close it twice.</summary>
    /// <param name="onClosed">Called after the closing animation; may open the next view.</param>
    protected void Close(Action? onClosed = null)
    {
        if (IsClosing) return;
        IsClosing = true;
        this.onClosed = onClosed;
        ViewService.Instance.RemoveView(this);
    }
}
