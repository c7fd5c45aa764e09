using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows notices of the server after which the game can't continue without a restart, such as maintenance. Such a notice stays on top of all other
/// views, whatever they do.
/// </summary>
internal static class ServerNotice
{
    public static IEnumerator Insist(TivaneViewContext notice)
    {
        while (true)
        {
            // Another view that is opening right now would cover or close the notice, so it has to finish first.
            yield return Wait.Until(() => !ViewService.Instance.IsOpening && !IsOnTop(notice));
            var opening = Open(notice);
            yield return opening;
            // The notice couldn't be opened. The player has already seen an error message about that.
            if (!opening.IsCompleted) yield break;
        }
    }

    /// <summary>Returns whether the notice is the topmost view. Web pages are ignored, as the notice itself opens them.</summary>
    private static bool IsOnTop(TivaneViewContext notice) =>
        ViewService.Instance.GetViews<TivaneViewBase>().LastOrDefault(static view => view is not WebView)?.GetType() == notice.GetType().DeclaringType;

    /// <summary>A maintenance notice closes all other views. A notice about a required update is opened on top of them.</summary>
    private static Step Open(TivaneViewContext notice)
    {
        var views = ViewService.Instance;
        if (notice is MaintenanceView.Context) return views.ChangeView(notice.GetViewPath(), notice);
        if (views.GetView<UpdateRequiredPopupView>() is { } covered) views.RemoveView(covered);
        return views.AddView(notice);
    }
}
