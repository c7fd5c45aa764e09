namespace Tivane;

public sealed class EventScenarioEpisodeObject : ScenarioEpisodeObject<EventScenarioStruct>
{
    /// <summary>Event episodes show their titles even while they are locked.</summary>
    protected override bool IsTitleShown => true;
}
