namespace Tivane;

/// <summary>Opens web pages outside the game.</summary>
public static class UrlHelper
{
    /// <summary>
    /// Opens a page in the player's browser. Refuses everything but web addresses, so that a configuration or a server can't start programs.
    /// </summary>
    public static void OpenUrlWithNewTab(string url)
    {
        if (Uri.TryCreate(url, UriKind.Absolute, out var page) && (page.Scheme == Uri.UriSchemeHttp || page.Scheme == Uri.UriSchemeHttps))
            Game.Device.OpenPage(page);
        else Game.Log.Warning($"'{url}' is no web page, so it stays closed.");
    }

    /// <summary>Appends the platform's letter to the address of a page that differs between platforms: "help" becomes "help_a/" on Android.</summary>
    public static string JoinPlatformSuffixUrl(string url) => url.TrimEnd('/') + PlatformHelper.PlatformType switch
    {
        PlatformType.WebGl => "_w/",
        PlatformType.Android => "_a/",
        PlatformType.Ios => "_i/",
        _ => "",
    };
}
