namespace Tivane;

/// <summary>An event with its banner.</summary>
public sealed class EventScenarioButton : ScenarioGroupButton<EventScenarioStruct>
{
    [FromScene] private EventScenarioPeriod period = null!;

    protected override string PicturePath(EventScenarioStruct story) => PathHelper.EventScenarioButtonImagePath(story.EventId);

    protected override void Show(EventScenarioStruct story) => period.Show(story);

    protected override bool IsNew(EventScenarioStruct story) => story is { IsNew: true, ScenarioNo: not 0 };
}
