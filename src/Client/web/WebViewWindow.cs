using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>The frame around a web page. The page lies over it in a place of its own, which follows the screen and not the frame.</summary>
public sealed class WebViewWindow : CommonPopup, ILateUpdate
{
    private const float CloseDelay = 0.1f;

    [FromScene] private List<TitleId> titleIds = [];
    [FromScene] private StandardButton? closeButton;

    /// <summary>Its size is that of the reference screen, as far as the device leaves it free.</summary>
    [FromScene] private Transform screen = null!;

    /// <summary>Margins in reference units.</summary>
    [FromScene] private float baseWide = 180, extraMarginBottom = 100;

    [FromScene] private Template page = null!;

    private bool requestFlag;
    private bool isWaiting;
    private string loadUrl = "";
    private WebPage? webPage;

    public enum Type
    {
        Information = 0,
        Event = 1,
        Help = 2,
        SerialCode = 3,
        DataLinkage = 4,
        FundSettlementLaw = 5,
        SpecifiedCommercialTransactionLaw = 6,
    }

    /// <summary>Called when the page has been closed.</summary>
    public Action? OnCloseAction { get; private set; }

    /// <summary>What the page leaves free at the sides of a screen, in its pixels.</summary>
    /// <param name="screenSize">In pixels.</param>
    /// <param name="reference">The size that the same screen has in reference units.</param>
    /// <param name="outside">The shares of width and height that the device takes away.</param>
    /// <param name="baseWide">The margin at the sides, in reference units.</param>
    /// <param name="extraMarginBottom">What comes to it below.</param>
    public static (int Left, int Top, int Right, int Bottom) Margins(Vector2 screenSize, Vector2 reference, Vector2 outside, float baseWide,
        float extraMarginBottom)
    {
        var side = (int)(baseWide * screenSize.X / reference.X) + (int)(screenSize.X * outside.X) / 2;
        var scale = screenSize.Y / reference.Y;
        var top = (int)(screenSize.Y / screenSize.X * baseWide * scale);
        return (side, top, side, (int)(screenSize.Y * outside.Y) + (int)(scale * extraMarginBottom + top));
    }

    /// <summary>
    /// Shows a page once it has loaded. One that can't be shown closes the window; one that leads out of the information site opens in the browser.
    /// </summary>
    public void SetupWebPage(Type type, string url, Action onClose)
    {
        ShowTitle(type);
        OnCloseAction = onClose;
        // The player may have closed the window while it was still opening.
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
        loadUrl = url;
        webPage.Load(url);
        ShowWaiting(true);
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

    /// <summary>A window changes its size at any time.</summary>
    public void LateUpdate()
    {
        if (webPage.Exists()) SetMargins();
    }

    protected override void OnCreate() => closeButton?.OnClick.Add(OnClickCloseButton);

    protected override void OnDestroy() => ShowWaiting(false);

    /// <summary>A page is no request of the game's own, which would tell by itself that something comes.</summary>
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
        // What the device itself covers comes to them.
        var (lower, upper) = (safe.Min * scale, (size - safe.Max) * scale);
        webPage!.SetMargins(margins.Left + (int)lower.X, margins.Top + (int)upper.Y, margins.Right + (int)upper.X, margins.Bottom + (int)lower.Y);
    }

    /// <summary>A page that another address has answered for stays hidden.</summary>
    private void OnLoaded(string url)
    {
        if (url != loadUrl) return;
        webPage!.IsVisible = true;
        ShowWaiting(false);
    }

    private void OnError(string error) => RequestCloseWebPage();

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
