/*
 * Fills a popup with one row per reward. OnViewDidLoad shows the points that the opener passed in
 * the context, then requests the event's rewards by EventId. SetUp creates the rows from the
 * template, in the order of the reply.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Lists all rewards of an event, with the points needed for each.</summary>
public sealed class EventRewardListView : FramedPopupView, IViewDidLoadHandler
{
    [FromScene] private StandardText totalPoint = null!;
    [FromScene] private Template row = null!;
    [FromScene] private SceneObject container = null!;

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        var context = viewLoadEvent.GetContext<Context>() ?? new();
        EventHelper.SetTextParams(totalPoint, context.TotalPoint);
        yield return APIService.Instance.SendAsync("event/rewards", new EventRewardList { EventId = context.EventId }, reply => SetUp(reply.ListData));
    }

    private void SetUp(List<EventRewardStruct> list)
    {
        foreach (var reward in list)
        {
            var icon = row.Create<EventRewardIcon>(container);
            // Not waited for, so one row's setup doesn't hold up the creation of the next.
            icon.StartStep(icon.SetUp(reward, 0));
        }
    }

    public sealed class Context : TivaneViewContext
    {
        public string EventId = "";
        /// <summary>
        /// Only displayed, not requested here; stays 0 if the opener doesn't set it.
        /// </summary>
        public int TotalPoint;

        public override IEnumerator FillSample() =>
            APIService.Instance.SendAsync("event/collectEventMusic", new EventMusicList(), songs => EventId = songs.EventId);
    }
}
