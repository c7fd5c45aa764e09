namespace Tivane;

/// <summary>The player's progress in an event: total points, next reward and rank.</summary>
public sealed class EventTotalPointStruct : BaseStruct
{
    public string EventId = "";
    public int TotalPoint;
    public EventRewardStruct? NextReward;

    /// <summary>The player's place in the event's ranking among all players; 1 is the best. 0 before the first point.</summary>
    public int Rank;

    public override string Key => EventId;
}
