using QIR.CORVANTE;

namespace Tivane;

/// <summary>Fetches a whole group of content.</summary>
public sealed class DownloadView : TivaneViewBase
{
    public sealed class Context : TivaneViewContext
    {
        public Action? OnDownloaded;
        public CueSheetLoader.CueSheetInfo[]? LoadCueSheets;
        public bool IsBulkLoad;
    }
}
