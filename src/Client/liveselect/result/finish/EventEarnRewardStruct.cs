namespace Tivane;

/// <summary>What a live has earned in the event that is running.</summary>
public sealed class EventEarnRewardStruct : BaseStruct
{
    public string EventId = "";

    /// <summary>The name itself, no text id.</summary>
    public string EventName = "";
    public int BasePoint;

    /// <summary>What the unit's cards have added.</summary>
    public int EffectPoint;

    /// <summary>Those reached with this live, if any.</summary>
    public EventRewardList? EventRewardList;
}
