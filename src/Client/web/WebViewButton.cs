using QIR.CORVANTE;

namespace Tivane;

/// <summary>Makes the <see cref="StandardButton"/> on the same object open a page of the information site.</summary>
public sealed class WebViewButton : Component
{
    [FromScene] private WebViewWindow.Type type;

    /// <summary>The page that the button opens, as a path below the address of the information site.</summary>
    [FromScene] private string action = "";

    /// <summary>Whether there is a separate page for each platform, with the platform's letter at the end of its path.</summary>
    [FromScene] private bool platformActionSuffix;

    private Action? onCloseAction;

    private StandardButton Button => field ??= Get<StandardButton>()!;

    public void ShowWebView() => ViewService.Instance.AddView(new WebView.Context
    {
        Type = type,
        Action = platformActionSuffix ? UrlHelper.JoinPlatformSuffixUrl(action) : action,
        OnClose = onCloseAction,
    });

    /// <param name="action">Called when the page has been closed.</param>
    public void SetCloseAction(Action? action) => onCloseAction = action;

    protected override void OnCreate() => Button.OnClick.Add(ShowWebView);
}
