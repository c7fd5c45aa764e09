using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Handles the buttons that lead from one screen to the next, in the sample about the idols' day off.</summary>
public sealed class TripGuide : Component
{
    private void OnGreenRoom() => ViewService.Instance.ChangeView(new GreenRoomView.Context());

    private void OnSeaside() => ViewService.Instance.ChangeView(new SeasideView.Context());

    private void OnStage() => ViewService.Instance.ChangeView(new StageView.Context());

    private void OnMystery() => ViewService.Instance.ChangeView(new MysteryTourView.Context());

    private void OnPlan() => ViewService.Instance.AddView(new PlanView.Context());

    private void OnMail() => StartStep(FetchMail());

    /// <summary>Opens the postcards after a real request to the server, so that a slow connection delays them.</summary>
    private static IEnumerator FetchMail()
    {
        using var input = InputService.Instance.ScopeLock();
        var server = ClientOptions.Instance.ChooseEnvironmentUrl(ConfigService.Instance.Config.EnvironmentUrl);
        if (server.Length > 0) yield return HttpService.Instance.Request(new HttpGetRequester(server, null));
        ViewService.Instance.AddView(new PostcardView.Context());
    }
}
