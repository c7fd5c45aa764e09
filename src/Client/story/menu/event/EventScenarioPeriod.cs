namespace Tivane;

/// <summary>From when to when an event lasts. The player's birthday needs no such thing.</summary>
public sealed class EventScenarioPeriod : Component
{
    [FromScene] private StandardText periodText = null!;

    public void Show(EventScenarioStruct story)
    {
        Object.Active = story.EventId != ScenarioSelectHelper.UserBirthdayEventId;
        periodText.SetTextParams(TextOf(story.StartDate), TextOf(story.EndDate));
    }

    /// <summary>Empty where the text is no time, and where an event never ends.</summary>
    private static string TextOf(string unixTime) =>
        TimeHelper.ToDateTime(unixTime.StartsWith('-') ? "0" : unixTime) is { } time ? TimeHelper.GetDateTimeString(time) : "";
}
