/*
 * Extends the opening of an event's screen with a request for the player's points. OnReceive hands
 * the reply to the manager, from which MoveTotalRewardList later reads the total, or 0 before a
 * reply.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Base of the screens of events in which players collect points.</summary>
public abstract class EventTotalPointView : EventBaseView
{
    private EventTotalPointManager? PointManager => Manager as EventTotalPointManager;

    public override IEnumerator OnViewDidAdd(ViewLoadContext viewLoadEvent)
    {
        // Must come first: the manager's SetUp checks IsEventOpen, which needs the dates loaded
        // here.
        yield return base.OnViewDidAdd(viewLoadEvent);
        yield return GetTotalPointData();
    }

    protected virtual IEnumerator GetTotalPointData() =>
        APIService.Instance.SendAsync("event/totalPoint", new EventTotalPointStruct { EventId = Manager.EventId }, OnReceive);

    protected virtual void MoveTotalRewardList() =>
        ViewService.Instance.AddView(new EventRewardListView.Context { EventId = Manager.EventId, TotalPoint = PointManager?.TotalPointData?.TotalPoint ?? 0 });

    private void OnReceive(EventTotalPointStruct data)
    {
        if (!IsLeaving) PointManager?.SetUp(data);
    }
}
