namespace Tivane;

/// <summary>An event that is currently open.</summary>
public sealed class EventStruct : BaseStruct
{
    public string Id = "";

    /// <summary>Whether the event's screen opens by itself when the player arrives at the home screen.</summary>
    public bool IsInitial;

    public override string Key => Id;
}

public sealed class EventList : BaseList<EventStruct>;
