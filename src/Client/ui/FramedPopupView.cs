using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// A pop-up in the game's frame, which stands anywhere below the view. It shuts before the view goes, whoever closes it. Close buttons and the
/// back key call <see cref="OnClose"/>.
/// </summary>
public abstract class FramedPopupView : TivaneViewBase
{
    private CommonPopup? popup;
    private Action? onClosed;

    protected bool IsClosing { get; private set; }

    protected CommonPopup Popup =>
        popup ??= Object.GetBelow<CommonPopup>(includeInactive: true)
            ?? throw new InvalidOperationException($"{this} needs the template Popup.prefab below it.");

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        // It may go before anybody has seen it.
        if (Popup.IsActive && Object.Scene.IsShown) yield return Popup.Animator.PlayAndWait(CommonPopup.CloseStateName);
        onClosed?.Invoke();
    }

    /// <summary>The player has had enough. Whoever opened the pop-up may want to know: <c>Close(context.OnClose)</c>.</summary>
    protected virtual void OnClose() => Close();

    /// <summary>The first call counts, however quick the fingers are.</summary>
    /// <param name="onClosed">What follows when the frame has shut: it may open the next view.</param>
    protected void Close(Action? onClosed = null)
    {
        if (IsClosing) return;
        IsClosing = true;
        this.onClosed = onClosed;
        ViewService.Instance.RemoveView(this);
    }
}
