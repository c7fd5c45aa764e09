namespace Tivane;

/// <summary>The title's menu: terms, standards and inquiries.</summary>
public sealed class TitleMenuView : FramedPopupView
{
    /// <summary>The pages' paths below the information address.</summary>
    [FromScene] private string tosUrl = "", standardUrl = "", inquiryUrl = "";

    private void OnTosButton() => InformationPage.Ask("Embed.Title011", UrlHelper.JoinPlatformSuffixUrl(InformationPage.AddressOf(tosUrl)));

    private void OnStandardButton() => InformationPage.Ask("Embed.Title012", InformationPage.AddressOf(standardUrl));

    private void OnInquiryButton() => InformationPage.Ask("Embed.Title013", InformationPage.AddressOf(inquiryUrl));

    public sealed class Context : TivaneViewContext;
}
