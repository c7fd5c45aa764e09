namespace Tivane;

public sealed class EventScenarioEpisodeObject : ScenarioEpisodeObject<EventScenarioStruct>
{
    /// <summary>What an event will tell is no secret.</summary>
    protected override bool IsTitleShown => true;
}
