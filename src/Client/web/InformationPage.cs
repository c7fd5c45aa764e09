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

    /// <summary>Shows a page of the game server in the game, and any other in the player's browser.</summary>
    public static void Open(string url)
    {
        if (IsOwn && IsInside(url)) ViewService.Instance.AddView(new WebView.Context { Action = url });
        else UrlHelper.OpenUrlWithNewTab(url);
    }

    /// <summary>The same, but the player is asked before he is led out of the game.</summary>
    public static void Ask(string titleTextId, string url)
    {
        if (IsOwn) Open(url);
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
