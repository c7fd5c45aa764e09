using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shown in place of everything else while the server is being worked on.</summary>
public sealed class MaintenanceView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private StandardText bodyText = null!;

    /// <summary>The page's path below the information address.</summary>
    [FromScene] private string inquiryUrl = "";

    /// <summary>The game's own page on the social network.</summary>
    [FromScene] private string officialTwitterUrl = "";

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        // Its buttons would lead back to screens that can't work now.
        if (GlobalMenuService.IsValid)
        {
            GlobalMenuService.Instance.Header?.CloseHeader();
            GlobalMenuService.Instance.Footer?.HideFooter();
        }
        if (viewLoadEvent.GetContext<Context>()?.Message is not { Length: > 0 } message) yield break;
        bodyText.TextIdValid = false;
        bodyText.Text = message;
    }

    private void OnTwitterButton() => UrlHelper.OpenUrlWithNewTab(officialTwitterUrl);

    private void OnInquiryButton() => UrlHelper.OpenUrlWithNewTab(InformationPage.AddressOf(inquiryUrl));

    public sealed class Context : TivaneViewContext
    {
        /// <summary>What the server says about it; may be empty.</summary>
        public string Message = "";
    }
}
