using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up that shows a page of the information site inside the game.</summary>
public sealed class WebView : FramedPopupView, IViewDidAddHandler
{
    [FromScene] private WebViewWindow webViewWindow = null!;

    /// <summary>The duration of the window's opening animation, in seconds. The page is loaded after that.</summary>
    [FromScene] private float waitTime = 0.3f;

    private Context? context;

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? new();
        webViewWindow.ShowTitle(context.Type);
        StartStep(Open(context));
        yield break;
    }

    protected override void OnClose() => Close(context?.OnClose);

    private IEnumerator Open(Context context)
    {
        yield return Wait.Seconds(waitTime);
        webViewWindow.SetupWebPage(context.Type, InformationPage.AddressOf(context.Action), OnClose);
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>The kind of page, which selects the title of the window.</summary>
        public WebViewWindow.Type Type;

        /// <summary>The page to show: its path below the address of the information site, or its complete web address.</summary>
        public string Action = "";

        /// <summary>Called when the pop-up has closed.</summary>
        public Action? OnClose;

        public override IEnumerator FillSample()
        {
            Action = "news/";
            yield break;
        }
    }
}
