using QIR.CORVANTE;

namespace Tivane;

/// <summary>Pages of the game that open in the browser, after the player has been asked.</summary>
internal static class InformationPage
{
    /// <param name="path">Below the address that the configuration names; the game server has pages of its own when it names none.</param>
    public static string AddressOf(string path) => (ConfigService.Instance.Config.InfoUrl is { Length: > 0 } configured ? configured : ConfigService.Instance.Environment?.BaseUrl + "info/") + path;

    public static void Ask(string titleTextId, string url) => ViewService.Instance.AddView(new CommonConfirmView.YesNoContext
    {
        TitleTextId = titleTextId,
        BodyTextId = "Embed.Title014",
        isDisplayBackground = true,
        OnYes = () => UrlHelper.OpenUrlWithNewTab(url),
    });
}
