namespace Tivane;

/// <summary>What an event's screen shows of it.</summary>
public sealed class EventTopStruct : BaseStruct
{
    public string Id = "";

    /// <summary>The player is here for the first time, and has to be told about it.</summary>
    public bool IsInitial;

    /// <summary>Unix seconds, like its end.</summary>
    public string BeginAt = "";
    public string EndAt = "";

    /// <summary>The lottery that belongs to it.</summary>
    public string EventGachaId = "";

    /// <summary>The story with which it opens, if it has one.</summary>
    public EventScenarioStruct? EventScenarioStruct;

    public override string Key => Id;
}
