using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lets the <see cref="StandardButton"/> beside it open a page of the information site.</summary>
public sealed class WebViewButton : Component
{
    [FromScene] private WebViewWindow.Type type;

    /// <summary>The page's path below the information address.</summary>
    [FromScene] private string action = "";

    /// <summary>Whether each platform has a page of its own.</summary>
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
