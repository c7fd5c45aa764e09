using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up in the game's frame, which shuts before the view goes.</summary>
public abstract class FramedPopupView : TivaneViewBase
{
    [FromScene] protected CommonPopup popup = null!;

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        yield return popup.Animator.PlayAndWait(CommonPopup.CloseStateName);
    }
}
