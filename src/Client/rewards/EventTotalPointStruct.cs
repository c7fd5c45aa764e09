namespace Tivane;

/// <summary>How far the player has come in an event.</summary>
public sealed class EventTotalPointStruct : BaseStruct
{
    public string EventId = "";
    public int TotalPoint;
    public EventRewardStruct? NextReward;

    /// <summary>His place among all players.</summary>
    public int Rank;

    public override string Key => EventId;
}
