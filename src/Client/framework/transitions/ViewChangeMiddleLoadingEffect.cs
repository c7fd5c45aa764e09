using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows the loading screen from before the first old view closes until the new view is ready. If the loading screen itself isn't available, the
/// views change without it.
/// </summary>
public sealed class ViewChangeMiddleLoadingEffect : ViewChangeEffect
{
    public override IEnumerator OnViewWillChange(ViewLoadContext viewLoadContext)
    {
        if (LoadingService.Instance.MiddleLoading is { } loading) yield return loading.StartLoading();
    }

    public override IEnumerator OnViewDidChange(ViewLoadContext viewLoadContext)
    {
        if (LoadingService.Instance.MiddleLoading is { } loading) yield return loading.EndLoading();
    }
}
