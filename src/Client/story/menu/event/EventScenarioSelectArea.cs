using System.Collections;

namespace Tivane;

/// <summary>Area of the menu that lists the episodes of one event, with the event's background picture.</summary>
public sealed class EventScenarioSelectArea : Component
{
    [FromScene] private Image backGroundImage = null!;
    [FromScene] private ScenarioEpisodeList episodes = null!;
    [FromScene] private EventScenarioPeriod period = null!;

    public IEnumerator SetScenarioArea(EventScenarioStruct story, IEnumerable<EventScenarioStruct> stories, Action<string> onEndScenario)
    {
        episodes.Show(story.EventId, stories, onEndScenario);
        period.Show(story);
        yield return backGroundImage.Load(PathHelper.EventScenarioBackGroundImagePath(story.EventId));
    }
}
