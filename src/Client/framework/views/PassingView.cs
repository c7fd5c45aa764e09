using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Opens views that tell or give something by the way: whatever they belong to goes on without one that the content server doesn't have.</summary>
public static class PassingView
{
    /// <param name="context">The view's.</param>
    /// <param name="onMissing">Does what its end would have done.</param>
    public static IEnumerator Open(TivaneViewContext context, Action? onMissing = null)
    {
        var isThere = false;
        using (InputService.Instance.ScopeLock()) yield return AssetBundleService.Instance.CheckScene(context.GetViewPath(), found => isThere = found);
        if (isThere) yield return ViewService.Instance.AddView(context);
        else onMissing?.Invoke();
    }
}
