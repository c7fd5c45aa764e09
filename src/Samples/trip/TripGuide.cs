using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Leads from one place of the idols' day off to the next.</summary>
public sealed class TripGuide : Component
{
    private void OnGreenRoom() => ViewService.Instance.ChangeView(new GreenRoomView.Context());

    private void OnSeaside() => ViewService.Instance.ChangeView(new SeasideView.Context());

    private void OnStage() => ViewService.Instance.ChangeView(new StageView.Context());

    private void OnMystery() => ViewService.Instance.ChangeView(new MysteryTourView.Context());

    private void OnPlan() => ViewService.Instance.AddView(new PlanView.Context());

    private void OnMail() => StartStep(FetchMail());

    /// <summary>Mail comes over the network, however slow that is.</summary>
    private static IEnumerator FetchMail()
    {
        using var input = InputService.Instance.ScopeLock();
        var server = BootstrapKernel.ChooseEnvironmentUrl(ConfigService.Instance.Config.EnvironmentUrl);
        if (server.Length > 0) yield return HttpService.Instance.Request(new HttpGetRequester(server, null));
        ViewService.Instance.AddView(new PostcardView.Context());
    }
}
