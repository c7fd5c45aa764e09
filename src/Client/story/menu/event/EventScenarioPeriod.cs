using System.Globalization;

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

    /// <summary>Empty where the text is no time.</summary>
    private static string TextOf(string unixTime) => long.TryParse(unixTime, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var time)
        ? TimeHelper.GetDateTimeString(TimeHelper.ToDateTime(Math.Max(0, time)))
        : "";
}
