using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>
/// The window with title and close button around a web page. The page's place is calculated from the size of the screen, not from the window.
/// </summary>
public sealed class WebViewWindow : CommonPopup, ILateUpdate
{
    private const float CloseDelay = 0.1f;

    [FromScene] private List<TitleId> titleIds = [];
    [FromScene] private StandardButton? closeButton;

    /// <summary>
    /// An object that fills the usable part of the screen. Its size, in reference units, is needed to convert the page's margins to pixels.
    /// </summary>
    [FromScene] private Transform screen = null!;

    /// <summary>The margins of the page in reference units: at the sides, and in addition at the bottom.</summary>
    [FromScene] private float baseWide = 180, extraMarginBottom = 100;

    [FromScene] private Template page = null!;

    /// <summary>Whether the page has been closed.</summary>
    private bool requestFlag;

    /// <summary>Whether this window has turned on the loading indicator.</summary>
    private bool isWaiting;
    private WebPage? webPage;

    public enum Type
    {
        Information = 0,
        Event = 1,
        Help = 2,
        SerialCode = 3,
        DataLinkage = 4,
        // The legal notices about payments.
        FundSettlementLaw = 5,
        SpecifiedCommercialTransactionLaw = 6,
    }

    /// <summary>Called when the page has been closed.</summary>
    public Action? OnCloseAction { get; private set; }

    /// <summary>Calculates the distances between the page and the edges of the safe area, in pixels.</summary>
    /// <param name="screenSize">The size of the safe area in pixels.</param>
    /// <param name="reference">The size of the same area in reference units.</param>
    /// <param name="outside">
    /// The fractions of the width and height that are left free to simulate a phone with rounded corners; 0 without such a simulation.
    /// </param>
    /// <param name="baseWide">The margin at each side, in reference units.</param>
    /// <param name="extraMarginBottom">The additional margin at the bottom, in reference units.</param>
    public static (int Left, int Top, int Right, int Bottom) Margins(Vector2 screenSize, Vector2 reference, Vector2 outside, float baseWide,
        float extraMarginBottom)
    {
        var side = (int)(baseWide * screenSize.X / reference.X) + (int)(screenSize.X * outside.X) / 2;
        var scale = screenSize.Y / reference.Y;
        var top = (int)(screenSize.Y / screenSize.X * baseWide * scale);
        return (side, top, side, (int)(screenSize.Y * outside.Y) + (int)(scale * extraMarginBottom + top));
    }

    /// <summary>
    /// Loads a page and shows it once it has arrived. If that fails, the window closes. A page outside the information site opens in the browser
    /// instead.
    /// </summary>
    public void SetupWebPage(Type type, string url, Action onClose)
    {
        ShowTitle(type);
        OnCloseAction = onClose;
        // The player may have closed the window during its opening animation.
        if (requestFlag)
        {
            onClose();
            return;
        }
        if (!InformationPage.IsInside(url))
        {
            UrlHelper.OpenUrlWithNewTab(url);
            RequestCloseWebPage();
            return;
        }
        webPage = page.Create<WebPage>(ContentArea.Object);
        webPage.IsVisible = false;
        webPage.Loaded += OnLoaded;
        webPage.Failed += OnError;
        SetMargins();
        webPage.Load(url);
    }

    public void ShowTitle(Type type)
    {
        if (titleIds.Find(title => title.Type == type) is { } found) TitleText.SetTextId(found.titleId);
    }

    public void OnClickCloseButton() => RequestCloseWebPage();

    public void RequestCloseWebPage()
    {
        IEnumerator CloseLater()
        {
            yield return Wait.Seconds(CloseDelay);
            CloseWebPage();
        }
        if (!requestFlag) StartStep(CloseLater());
    }

    /// <summary>Updates the page's margins in every frame, because the size of the game's window can change at any time.</summary>
    public void LateUpdate()
    {
        if (webPage is not null) SetMargins();
        ShowWaiting(webPage is { IsLoading: true });
    }

    protected override void OnCreate() => closeButton?.OnClick.Add(OnClickCloseButton);

    protected override void OnDestroy() => ShowWaiting(false);

    /// <summary>
    /// Shows or hides the loading indicator. It appears by itself only for requests of <c>HttpService</c>, and web pages are loaded without that.
    /// </summary>
    private void ShowWaiting(bool value)
    {
        if (isWaiting == value || !LoadingService.IsValid) return;
        LoadingService.Instance.IsActiveShortLoading = isWaiting = value;
    }

    private void SetMargins()
    {
        var (size, safe, scale) = (Game.Screen.Size, Game.Screen.SafeArea, Game.Screen.PixelsPerUnit);
        var margins =
            Margins(safe.Size * scale, screen.Size, new(AspectFitter.OutAreaWidthRatio, AspectFitter.OutAreaHeightRatio), baseWide, extraMarginBottom);
        // Adds the edges outside the safe area, which the device itself covers.
        var (lower, upper) = (safe.Min * scale, (size - safe.Max) * scale);
        webPage!.SetMargins(margins.Left + (int)lower.X, margins.Top + (int)upper.Y, margins.Right + (int)upper.X, margins.Bottom + (int)lower.Y);
    }

    /// <summary>Shows the page that has arrived. If the first page has opened in the browser instead, the empty window closes.</summary>
    private void OnLoaded(string url)
    {
        if (InformationPage.IsInside(url)) webPage!.IsVisible = true;
        else if (!webPage!.IsVisible) RequestCloseWebPage();
    }

    /// <summary>Closes the window if its first page can't be loaded. If it was a link in a page, that page stays, below a message.</summary>
    private void OnError(string error)
    {
        if (webPage!.IsVisible) webPage.ShowNotice(LanguageService.Instance.Text("Embed.Web008"));
        else RequestCloseWebPage();
    }

    private void CloseWebPage()
    {
        if (requestFlag) return;
        requestFlag = true;
        webPage?.Object.Destroy();
        webPage = null;
        OnCloseAction?.Invoke();
    }

    public sealed class TitleId
    {
        public Type Type;
        public string titleId = "";
    }
}
