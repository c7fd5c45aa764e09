namespace Tivane;

/// <summary>The points and rewards that a song has earned in the current event.</summary>
public sealed class EventEarnRewardStruct : BaseStruct
{
    public string EventId = "";

    /// <summary>The name itself, not a text id.</summary>
    public string EventName = "";

    /// <summary>The points for the score.</summary>
    public int BasePoint;

    /// <summary>The points added by the bonus of the deck's cards.</summary>
    public int EffectPoint;

    /// <summary>The rewards reached with this song, if any.</summary>
    public EventRewardList? EventRewardList;
}
