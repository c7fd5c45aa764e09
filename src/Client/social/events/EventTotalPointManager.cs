namespace Tivane;

/// <summary>Manages the screen of an event in which players collect points. Also shows the player's points, rank and next reward.</summary>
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
        // Without points, the player has no place yet, and the scene's own text stays.
        if (data.Rank > 0) ranking.TextId = "Event004";
        EventHelper.SetTextParams(ranking, data.Rank);
    }
}
