using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Whose work the game is built on.</summary>
public sealed class LicensePopupView : TivaneViewBase
{
    [FromScene] private CommonPopup popup = null!;

    public override bool IsPopup => true;

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        yield return popup.Animator.PlayAndWait(CommonPopup.CloseStateName);
    }

    private void OnClose() => ViewService.Instance.RemoveView(this);

    public sealed class Context : TivaneViewContext;
}
