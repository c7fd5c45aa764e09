using QIR.CORVANTE;

namespace Tivane;

/// <summary>Pages of the information site. The game server has one of its own, where the configuration names none.</summary>
internal static class InformationPage
{
    private static bool IsOwn => ConfigService.Instance.Config.InfoUrl.Length == 0;

    private static string Site => IsOwn ? ConfigService.Instance.Environment?.BaseUrl + "info/" : ConfigService.Instance.Config.InfoUrl;

    /// <param name="path">Below the site's address. One that is a whole address itself stays as it is.</param>
    public static string AddressOf(string path) =>
        path.StartsWith("https://", StringComparison.OrdinalIgnoreCase) || path.StartsWith("http://", StringComparison.OrdinalIgnoreCase) ? path : Site + path;

    public static bool IsInside(string url) => url.StartsWith(Site, StringComparison.Ordinal);

    /// <summary>What follows the site's address; nothing for other sites.</summary>
    public static string PathOf(string url) => IsInside(url) ? url[Site.Length..] : "";

    /// <summary>Shows a page of the game server in the game; for any other site the player is asked, and goes there with his browser.</summary>
    public static void Ask(string titleTextId, string url) => ViewService.Instance.AddView(IsOwn
        ? new WebView.Context { Action = url }
        : new CommonConfirmView.YesNoContext
        {
            TitleTextId = titleTextId,
            BodyTextId = "Embed.Title014",
            isDisplayBackground = true,
            OnYes = () => UrlHelper.OpenUrlWithNewTab(url),
        });
}
