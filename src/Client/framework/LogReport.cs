using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Stores the game's crash reports. Phones send them at the next start, as soon as a game server has been selected.</summary>
public sealed class LogReport : LogReport<CrashReport>
{
    public override void SendLogReport()
    {
        if (!QIR.CORVANTE.PlatformHelper.IsPC) StartStep(SendLogReportCoroutine());
    }

    private IEnumerator SendLogReportCoroutine()
    {
        if (Read() is not { ListData.Count: > 0 } stored) yield break;
        yield return Wait.Until(() => ConfigService.Instance.IsSetuped);
        var url = $"{ConfigService.Instance.Environment!.BaseUrl}report";
        foreach (var report in stored.ListData)
        {
            var requester = new HttpPostRequester(url, new Dictionary<string, string> { ["report"] = FieldJson.Write(report) }, null);
            yield return HttpService.Instance.Request(requester);
            // Any reply means that the crash report has reached the server. Without a reply, this report and the later ones are kept until the next
            // start.
            if (requester.IsError) yield break;
            DeleteFirst();
        }
    }
}
