namespace Tivane;

/// <summary>An episode of an event's story.</summary>
public sealed class EventScenarioStruct : ScenarioStruct
{
    public string EventId = "";

    /// <summary>The event's first and last moment, in Unix seconds.</summary>
    public string StartDate = "";
    public string EndDate = "";

    public override string Key => $"{EventId}_{ScenarioNo}";
}

public sealed class EventScenarioList : BaseList<EventScenarioStruct>;
