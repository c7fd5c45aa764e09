using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Shown instead of all other screens while the server is closed for maintenance.</summary>
public sealed class MaintenanceView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private StandardText bodyText = null!;

    /// <summary>Path of the contact page, relative to the address of the information site.</summary>
    [FromScene] private string inquiryUrl = "";

    /// <summary>Address of the game's official page on the social network.</summary>
    [FromScene] private string officialTwitterUrl = "";

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        // Hides the menu that the screens share, as its buttons lead to screens that can't work during maintenance.
        if (GlobalMenuService.IsValid)
        {
            GlobalMenuService.Instance.Header?.CloseHeader();
            GlobalMenuService.Instance.Footer?.HideFooter();
        }
        if (viewLoadEvent.GetContext<Context>()?.Message is not { Length: > 0 } message) yield break;
        // Otherwise the label would replace the message by its default text.
        bodyText.TextIdValid = false;
        bodyText.Text = message;
    }

    private void OnTwitterButton() => UrlHelper.OpenUrlWithNewTab(officialTwitterUrl);

    private void OnInquiryButton() => UrlHelper.OpenUrlWithNewTab(InformationPage.AddressOf(inquiryUrl));

    public sealed class Context : TivaneViewContext
    {
        /// <summary>The server's message about the maintenance. If it is empty, the view shows its default text.</summary>
        public string Message = "";
    }
}
