using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The first thing that is seen: logos, while the client starts behind them.</summary>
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
            // Also when another view takes its place before the end.
            if (LoadingService.IsValid) LoadingService.Instance.IsShowShortLoading = true;
        }
        // Whoever opens another view meanwhile holds the touches, and this one goes.
        yield return Wait.Until(static () => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.IsSetuped && !InputService.Instance.IsLocked);
        ViewService.Instance.ChangeView(new TitleView.Context());
    }

    public sealed class Context : TivaneViewContext;
}
