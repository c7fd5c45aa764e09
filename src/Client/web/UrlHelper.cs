namespace Tivane;

/// <summary>Pages that open outside the game.</summary>
public static class UrlHelper
{
    /// <summary>Opens a page in the player's browser. Only web pages: a configuration or a server must not start anything else.</summary>
    public static void OpenUrlWithNewTab(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps))
            Game.Device.OpenPage(page);
        else Game.Log.Warning($"'{url}' is no web page, so it stays closed.");
    }

    /// <summary>Pages that differ from platform to platform have its letter at their end.</summary>
    public static string JoinPlatformSuffixUrl(string url) => url.TrimEnd('/') + PlatformHelper.PlatformType switch
    {
        PlatformType.WebGl => "_w/",
        PlatformType.Android => "_a/",
        PlatformType.Ios => "_i/",
        _ => "",
    };
}
