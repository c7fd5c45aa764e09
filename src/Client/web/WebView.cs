using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up that shows a page of the information site inside the game.</summary>
public sealed class WebView : TivaneViewBase, IViewDidAddHandler
{
    [FromScene] private WebViewWindow webViewWindow = null!;

    /// <summary>The pop-up's frame.</summary>
    [FromScene] private Animator popupAnimator = null!;

    /// <summary>Seconds in which the frame opens.</summary>
    [FromScene] private float waitTime = 0.3f;

    private Context? context;

    public override bool IsPopup => true;

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        context = viewLoadEvent.GetContext<Context>() ?? new();
        StartStep(Open(context));
        yield break;
    }

    private IEnumerator Open(Context context)
    {
        yield return Wait.Seconds(waitTime);
        webViewWindow.SetupWebPage(context.Type, InformationPage.AddressOf(context.Action), OnClose);
    }

    private void OnClose()
    {
        IEnumerator Close()
        {
            using var input = InputService.Instance.ScopeLock();
            yield return popupAnimator.PlayAndWait(CommonPopup.CloseStateName);
            context?.OnClose?.Invoke();
            yield return ViewService.Instance.RemoveView(this);
        }
        StartStep(Close());
    }

    public sealed class Context : TivaneViewContext
    {
        /// <summary>Gives the window its title.</summary>
        public WebViewWindow.Type Type;

        /// <summary>The page's path below the information address.</summary>
        public string Action = "";

        /// <summary>Called when the pop-up has closed.</summary>
        public Action? OnClose;
    }
}
