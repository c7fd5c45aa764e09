using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A screen with the idols' social media feed.</summary>
public sealed class SNSView : TivaneViewBase, IViewDidAddHandler
{
    [FromScene] private SnsContent snsContent = null!;

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        GlobalMenuService.Instance.Header?.OpenHeader(isHome: false);
        GlobalMenuService.Instance.Footer?.CloseMenu(isTapMenu: false);
        yield return snsContent.SetupSnsContent();
    }

    /// <summary>Before the screen closes, tells the server which likes the player has changed.</summary>
    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext) => snsContent.UpdateSnsContent();

    private void OnClickBackButton() => ViewService.Instance.ChangeView(new HomeView.Context());

    public sealed class Context : TivaneViewContext;
}
