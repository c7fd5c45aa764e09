using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Opens views that the game can do without, such as an announcement or a reward. If the content server doesn't have the view's scene, the caller
/// continues as if the view had been closed.
/// </summary>
public static class PassingView
{
    /// <param name="context">The view to open, with its arguments.</param>
    /// <param name="onMissing">Called when the view's scene is missing. It does what the view would have done when closing.</param>
    public static IEnumerator Open(TivaneViewContext context, Action? onMissing = null)
    {
        var isThere = false;
        using (InputService.Instance.ScopeLock()) yield return AssetBundleService.Instance.CheckScene(context.GetViewPath(), found => isThere = found);
        if (isThere) yield return ViewService.Instance.AddView(context);
        else onMissing?.Invoke();
    }
}
