using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>A pop-up that lists the third-party work in the game and its licences. The list comes from the folder "licences".</summary>
public sealed class LicensePopupView : FramedPopupView, IViewDidAddHandler
{
    [FromScene] private StandardText body = null!;

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        using var reader = new StreamReader(typeof(LicensePopupView).Assembly.GetManifestResourceStream("licences.txt")!);
        var rows = reader.ReadToEnd().Split('\n').Where(static line => line.Length > 0 && line[0] != '#').Skip(1)
            .Select(static line => line.Split('|', StringSplitOptions.TrimEntries));
        body.SetTextParams(string.Join('\n', rows.Select(static row => $"{row[0]} — {row[1]}")));
        yield break;
    }

    public sealed class Context : TivaneViewContext;
}
