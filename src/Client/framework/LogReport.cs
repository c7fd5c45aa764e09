using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>The game's crash reports. Phones send them with the next start, as soon as a game server is chosen.</summary>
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
            // Any answer counts as a delivery; without one, this and all later reports wait for the next start.
            if (requester.IsError) yield break;
            DeleteFirst();
        }
    }
}
