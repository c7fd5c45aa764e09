using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The title's menu: terms, standards and inquiries.</summary>
public sealed class TitleMenuView : TivaneViewBase
{
    [FromScene] private CommonPopup popup = null!;

    /// <summary>The pages' paths below the information address.</summary>
    [FromScene] private string tosUrl = "", standardUrl = "", inquiryUrl = "";

    public override bool IsPopup => true;

    private static string InfoUrl => ConfigService.Instance.Config.InfoUrl;

    public override IEnumerator OnViewRemoveEffectCoroutine(ViewRemoveContext viewRemoveContext)
    {
        yield return popup.Animator.PlayAndWait(CommonPopup.CloseStateName);
    }

    private void OnTosButton() => InformationPage.Ask("Embed.Title011", UrlHelper.JoinPlatformSuffixUrl(InfoUrl + tosUrl));

    private void OnStandardButton() => InformationPage.Ask("Embed.Title012", InfoUrl + standardUrl);

    private void OnInquiryButton() => InformationPage.Ask("Embed.Title013", InfoUrl + inquiryUrl);

    private void OnCloseButton() => ViewService.Instance.RemoveView(this);

    public sealed class Context : TivaneViewContext;
}
