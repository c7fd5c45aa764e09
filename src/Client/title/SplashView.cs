using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The first screen of the game. It shows logos while the client starts in the background.</summary>
public sealed class SplashView : TivaneViewBase, IViewDidLoadHandler
{
    [FromScene] private SplashImage[] splashLogos = [];
    [FromScene] private float fadeTime = 1, displaySplashTime = 1;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        StartStep(SplashSequence());
        yield break;
    }

    private IEnumerator SplashSequence()
    {
        LoadingService.Instance.IsShowShortLoading = false;
        try
        {
            foreach (var logo in splashLogos) yield return logo.ShowSplash(fadeTime, displaySplashTime);
        }
        finally
        {
            // Allows the loading indicators again, even if another view replaces this one before all logos were shown.
            if (LoadingService.IsValid) LoadingService.Instance.IsShowShortLoading = true;
        }
        // Waits until the client has started. Input is locked while another view is opening; that view then replaces this one, and the title isn't
        // opened.
        yield return Wait.Until(static () => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.IsSetuped && !InputService.Instance.IsLocked);
        ViewService.Instance.ChangeView(new TitleView.Context());
    }

    public sealed class Context : TivaneViewContext;
}
