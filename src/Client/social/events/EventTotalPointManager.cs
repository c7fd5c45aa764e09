namespace Tivane;

/// <summary>Also shows the player's points, their rank in the event, and the next reward. For events in which players collect points.</summary>
public sealed class EventTotalPointManager : EventBaseManager
{
    [FromScene] private StandardText totalPoint = null!, ranking = null!;
    [FromScene] private EventRewardIcon nextReward = null!;
    [FromScene] private StandardButton rewardListButton = null!;

    public EventTotalPointStruct? TotalPointData { get; private set; }

    public void SetUp(EventTotalPointStruct? data)
    {
        TotalPointData = data;
        EventHelper.SetButtonStatus(rewardListButton, IsEventOpen);
        if (data is null) return;
        StartStep(nextReward.SetUp(data));
        EventHelper.SetTextParams(totalPoint, data.TotalPoint);
        EventHelper.SetTextParams(ranking, data.Rank);
    }
}
