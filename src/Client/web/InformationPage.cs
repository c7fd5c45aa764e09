using QIR.CORVANTE;

namespace Tivane;

/// <summary>Finds and opens pages of the information site. If the configuration names no such site, the game server's own pages are used.</summary>
internal static class InformationPage
{
    private static bool IsOnGameServer => ConfigService.Instance.Config.InfoUrl.Length == 0;

    private static string Site => IsOnGameServer ? ConfigService.Instance.Environment?.BaseUrl + "info/" : ConfigService.Instance.Config.InfoUrl;

    /// <param name="path">The path of a page below the site's address. A complete web address is returned unchanged.</param>
    public static string AddressOf(string path) =>
        path.StartsWith("https://", StringComparison.OrdinalIgnoreCase) || path.StartsWith("http://", StringComparison.OrdinalIgnoreCase) ? path : Site + path;

    public static bool IsInside(string url) => url.StartsWith(Site, StringComparison.Ordinal);

    /// <summary>Returns the part of a page's address that follows the site's address; an empty text for pages of other sites.</summary>
    public static string PathOf(string url) => IsInside(url) ? url[Site.Length..] : "";

    /// <summary>Opens a page: in a pop-up if it is on the game server, otherwise in the player's browser.</summary>
    public static void Open(string url)
    {
        if (IsOnGameServer && IsInside(url)) ViewService.Instance.AddView(new WebView.Context { Action = url });
        else UrlHelper.OpenUrlWithNewTab(url);
    }

    /// <summary>Opens a page of the information site. If that site opens in the browser, the player is asked before leaving the game.</summary>
    public static void Ask(string titleTextId, string url)
    {
        if (IsOnGameServer) Open(url);
        else
            ViewService.Instance.AddView(new CommonConfirmView.YesNoContext
            {
                TitleTextId = titleTextId,
                BodyTextId = "Embed.Title014",
                isDisplayBackground = true,
                OnYes = () => Open(url),
            });
    }
}
