namespace Tivane;

/// <summary>An event that is on.</summary>
public sealed class EventStruct : BaseStruct
{
    public string Id = "";

    /// <summary>Its screen opens when the player comes home.</summary>
    public bool IsInitial;

    public override string Key => Id;
}

public sealed class EventList : BaseList<EventStruct>;
