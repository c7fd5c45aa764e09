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
        foreach (var logo in splashLogos) yield return logo.ShowSplash(fadeTime, displaySplashTime);
        LoadingService.Instance.IsShowShortLoading = true;
        yield return Wait.Until(static () => Bootstrap.Instance.GetKernel<BootstrapKernel>()!.IsSetuped);
        ViewService.Instance.ChangeView(new TitleView.Context());
    }

    public sealed class Context : TivaneViewContext;
}
