namespace Tivane;

/// <summary>An episode of the story that belongs to an event.</summary>
public sealed class EventScenarioStruct : ScenarioStruct
{
    public string EventId = "";

    /// <summary>Start of the event, in Unix seconds.</summary>
    public string StartDate = "";
    /// <summary>End of the event, in Unix seconds. <see cref="ConstList.MAX_UNIX_TIME"/> if it never ends.</summary>
    public string EndDate = "";

    public override string Key => $"{EventId}_{ScenarioNo}";
}

public sealed class EventScenarioList : BaseList<EventScenarioStruct>;
