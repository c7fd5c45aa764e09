namespace Tivane;

/// <summary>The bonus that a card gives in an event. <see cref="Magnification"/> is in hundredths of a percent.</summary>
public sealed class EventBonusStruct : BaseStruct
{
    public string EventId = "";
    public int Magnification;

    public override string Key => EventId;
}

public sealed class EventBonusList : BaseList<EventBonusStruct>;
