using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Menu of the event stories: first a banner for each event, then the episodes of one event.</summary>
public sealed class EventScenarioSelectView : ScenarioAreaSelectView<EventScenarioList, EventScenarioStruct>, IUpdate
{
    private const long SecondsOfDay = 24 * 60 * 60;

    [FromScene] private Template eventScenarioButton = null!;
    [FromScene] private SceneObject eventScenarioButtonGroup = null!, noScenarioMessage = null!;
    [FromScene] private EventScenarioSelectArea selectArea = null!;
    private long day = Today;

    private static long Today => TimeService.Instance.NowUnixTime / SecondsOfDay;

    /// <summary>
    /// Loads the list of events anew when the day changes, because events begin and end at midnight (UTC). If a story is open then, this happens when
    /// it has been closed.
    /// </summary>
    public void Update()
    {
        if (day == Today || !IsLoaded || ViewService.Instance.GetView<ScenarioView>() is not null) return;
        day = Today;
        StartStep(Renew());
    }

    private IEnumerator Renew()
    {
        yield return APIService.Instance.SendAsync("scenario/collect", new ScenarioTopStruct());
        yield return ShowAnew();
    }

    protected override string GroupOf(EventScenarioStruct story) => story.EventId;

    /// <summary>Shows a button for each event, the newest event first.</summary>
    protected override IEnumerator ShowGroups() => ShowButtons<EventScenarioButton>(
        Stories.Where(static story => APIHelper.IsSettingId(story.EventId)).GroupBy(static story => story.EventId)
            .OrderByDescending(static stories => stories.Key, StringComparer.Ordinal),
        eventScenarioButton, (button, stories) => button.SetScenarioButton(stories, OpenScenarioSelectArea), eventScenarioButtonGroup, noScenarioMessage);

    protected override IEnumerator SetScenarioArea(EventScenarioStruct story) =>
        selectArea.SetScenarioArea(story, Stories.Where(other => other.EventId == story.EventId && other.ScenarioNo != 0), UpdateScenario);

    public sealed class Context : ScenarioAreaSelectContext;
}
