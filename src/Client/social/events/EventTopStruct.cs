namespace Tivane;

/// <summary>The data that an event's screen shows: dates, gacha and introductory story.</summary>
public sealed class EventTopStruct : BaseStruct
{
    public string Id = "";

    /// <summary>Whether this is the player's first visit, so that the story and the rules have to be shown.</summary>
    public bool IsInitial;

    /// <summary>Unix time in seconds, like <see cref="EndAt"/>.</summary>
    public string BeginAt = "";
    public string EndAt = "";

    /// <summary>Id of the gacha that belongs to the event.</summary>
    public string EventGachaId = "";

    /// <summary>The story that introduces the event, if it has one.</summary>
    public EventScenarioStruct? EventScenarioStruct;

    public override string Key => Id;
}
