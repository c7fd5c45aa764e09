namespace Tivane;

/// <summary>What a card is worth in an event.</summary>
public sealed class EventBonusStruct : BaseStruct
{
    public string EventId = "";
    public int Magnification;

    public override string Key => EventId;
}

public sealed class EventBonusList : BaseList<EventBonusStruct>;
