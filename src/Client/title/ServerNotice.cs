using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// What the server says about itself, such as that it is being worked on. Until the game starts anew nothing else can be done, so the view that
/// tells it stays on top, whatever opens over it or closes it.
/// </summary>
internal static class ServerNotice
{
    public static IEnumerator Insist(TivaneViewContext notice)
    {
        while (true)
        {
            // What is being opened now would lie over it, or close it.
            yield return Wait.Until(() => !ViewService.Instance.IsOpening && !IsOnTop(notice));
            var opening = Open(notice);
            yield return opening;
            // The player has been told that it can't be shown.
            if (!opening.IsCompleted) yield break;
        }
    }

    /// <summary>The pages to which a notice leads lie over it rightly.</summary>
    private static bool IsOnTop(TivaneViewContext notice) =>
        ViewService.Instance.GetViews<TivaneViewBase>().LastOrDefault(static view => view is not WebView)?.GetType() == notice.GetType().DeclaringType;

    /// <summary>Work on the server ends everything, an update only lies over it.</summary>
    private static Step Open(TivaneViewContext notice)
    {
        var views = ViewService.Instance;
        if (notice is MaintenanceView.Context) return views.ChangeView(notice.GetViewPath(), notice);
        if (views.GetView<UpdateRequiredPopupView>() is { } covered) views.RemoveView(covered);
        return views.AddView(notice);
    }
}
