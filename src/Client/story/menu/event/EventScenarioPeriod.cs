namespace Tivane;

/// <summary>Text with the first and the last day of an event. Hidden for the player's birthday, which has no period.</summary>
public sealed class EventScenarioPeriod : Component
{
    [FromScene] private StandardText periodText = null!;

    public void Show(EventScenarioStruct story)
    {
        Object.Active = story.EventId != ScenarioSelectHelper.UserBirthdayEventId;
        periodText.SetTextParams(TextOf(story.StartDate), TextOf(story.EndDate));
    }

    /// <summary>
    /// Returns an empty string for a text that is not a number, and for an event that never ends. A negative time counts as 0, the start of 1970.
    /// </summary>
    private static string TextOf(string unixTime) =>
        TimeHelper.ToDateTime(unixTime.StartsWith('-') ? "0" : unixTime) is { } time ? TimeHelper.GetDateTimeString(time) : "";
}
