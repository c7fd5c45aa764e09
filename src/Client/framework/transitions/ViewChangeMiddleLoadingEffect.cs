using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Has the loading screen up from before the first old view closes until the new one is ready.</summary>
public sealed class ViewChangeMiddleLoadingEffect : ViewChangeEffect
{
    // Without its template there is no loading screen, and the change goes on unaccompanied.

    public override IEnumerator OnViewWillChange(ViewLoadContext viewLoadContext)
    {
        if (LoadingService.Instance.MiddleLoading is { } loading) yield return loading.StartLoading();
    }

    public override IEnumerator OnViewDidChange(ViewLoadContext viewLoadContext)
    {
        if (LoadingService.Instance.MiddleLoading is { } loading) yield return loading.EndLoading();
    }
}
