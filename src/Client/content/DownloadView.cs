/*
 * Invokes the callback from its context as soon as the view is added, then ends the step.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Fetches a whole group of content.</summary>
public sealed class DownloadView : TivaneViewBase, IViewDidAddHandler
{
    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        // Needs this view's own Context, but OnDownloaded may be null and is then skipped.
        viewLoadEvent.GetContext<Context>()!.OnDownloaded?.Invoke();
        yield break;
    }

    public sealed class Context : TivaneViewContext
    {
        public Action? OnDownloaded;
        public CueSheetLoader.CueSheetInfo[]? LoadCueSheets;
        public bool IsBulkLoad;
    }
}
