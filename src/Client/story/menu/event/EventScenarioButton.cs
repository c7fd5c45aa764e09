namespace Tivane;

/// <summary>Button with an event's banner and period. It opens the event's episodes.</summary>
public sealed class EventScenarioButton : ScenarioGroupButton<EventScenarioStruct>
{
    [FromScene] private EventScenarioPeriod period = null!;

    public Step SetScenarioButton(IReadOnlyList<EventScenarioStruct> stories, Action<EventScenarioStruct> onClick)
    {
        period.Show(stories[0]);
        return SetGroup(stories[0], stories.Any(static story => story is { IsNew: true, ScenarioNo: not 0 }),
            PathHelper.EventScenarioButtonImagePath(stories[0].EventId), onClick);
    }
}
