/*
 * Groups the event stories by event id and shows one button for each group. Each button is given
 * OpenScenarioSelectArea as its action, and SetScenarioArea later collects the episodes that share
 * the chosen story's event id. The list of stories comes from the base class.
 */
using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>Menu of the event stories: first a banner for each event, then the episodes of one event.</summary>
public sealed class EventScenarioSelectView : ScenarioAreaSelectView<EventScenarioList, EventScenarioStruct>
{
    [FromScene] private Template eventScenarioButton = null!;
    [FromScene] private SceneObject eventScenarioButtonGroup = null!, noScenarioMessage = null!;
    [FromScene] private EventScenarioSelectArea selectArea = null!;

    public override IEnumerator OnViewDidLoad(ViewLoadContext viewLoadEvent)
    {
        yield return ScenarioSelectHelper.OpenGlobalMenu();
        yield return base.OnViewDidLoad(viewLoadEvent);
    }

    /// <summary>Shows a button for each event, the newest event first.</summary>
    protected override IEnumerator ShowGroups() => ShowButtons<EventScenarioButton>(
        Stories.Where(static story => APIHelper.IsSettingId(story.EventId)).GroupBy(static story => story.EventId)
            .OrderByDescending(static stories => stories.Key, StringComparer.Ordinal),
        eventScenarioButton, (button, stories) => button.SetScenarioButton(stories, OpenScenarioSelectArea), eventScenarioButtonGroup, noScenarioMessage);

    /// <summary>
    /// The story only identifies the event. Entries with ScenarioNo 0 are left out here but not
    /// when the buttons are built, so an event with only such an entry has a button and no
    /// episodes.
    /// </summary>
    protected override IEnumerator SetScenarioArea(EventScenarioStruct story) =>
        selectArea.SetScenarioArea(story, Stories.Where(other => other.EventId == story.EventId && other.ScenarioNo != 0), UpdateScenario);

    public sealed class Context : TivaneViewContext;
}
