namespace Tivane;

/// <summary>The menu of the title screen, which opens the terms of service, the community standards and the contact page.</summary>
public sealed class TitleMenuView : FramedPopupView
{
    /// <summary>Paths of the pages, relative to the address of the information site.</summary>
    [FromScene] private string tosUrl = "", standardUrl = "", inquiryUrl = "";

    private void OnTosButton() => InformationPage.Ask("Embed.Title011", UrlHelper.JoinPlatformSuffixUrl(InformationPage.AddressOf(tosUrl)));

    private void OnStandardButton() => InformationPage.Ask("Embed.Title012", InformationPage.AddressOf(standardUrl));

    private void OnInquiryButton() => InformationPage.Ask("Embed.Title013", InformationPage.AddressOf(inquiryUrl));

    public sealed class Context : TivaneViewContext;
}
