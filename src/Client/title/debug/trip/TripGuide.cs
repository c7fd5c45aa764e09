/*
 * Opens the views of the day off: the green room, seaside, stage and mystery tour replace the
 * current view through ChangeView, while the plan and the mail are added to it through AddView.
 */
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

    private void OnMail() => ViewService.Instance.AddView(new PostcardView.Context());
}
