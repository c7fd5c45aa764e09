using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The idols' feed on a screen of its own.</summary>
public sealed class SNSView : TivaneViewBase, IViewDidAddHandler
{
    [FromScene] private SnsContent snsContent = null!;

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        yield return snsContent.SetupSnsContent();
    }

    /// <summary>The screen goes when the server knows what the player likes.</summary>
    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext) => snsContent.UpdateSnsContent();

    private void OnClickBackButton()
    {
        if (!snsContent.ClosePost()) ViewService.Instance.ChangeView(new HomeView.Context());
    }

    public sealed class Context : TivaneViewContext;
}
