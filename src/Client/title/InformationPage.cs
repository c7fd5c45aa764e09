using QIR.CORVANTE;

namespace Tivane;

/// <summary>Pages of the game that open in the browser, after the player has been asked.</summary>
internal static class InformationPage
{
    public static void Ask(string titleTextId, string url) => ViewService.Instance.AddView(new CommonConfirmView.YesNoContext
    {
        TitleTextId = titleTextId,
        BodyTextId = "Embed.Title014",
        isDisplayBackground = true,
        OnYes = () => UrlHelper.OpenUrlWithNewTab(url),
    });
}
