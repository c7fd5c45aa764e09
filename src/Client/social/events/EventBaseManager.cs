using System.Globalization;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Shows the dates of an event and the time left, and enables the buttons that lead from its screen to others. Texts and buttons that an event
/// doesn't need may be missing from its scene.
/// </summary>
public class EventBaseManager : Component, IUpdate
{
    [FromScene] private string eventId = "";

    /// <summary>The parts of the screen that are hidden until <see cref="ActivateRoot"/> is called.</summary>
    [FromScene] private List<SceneObject> roots = [];
    [FromScene] private StandardText? period, countDown;
    [FromScene] private SceneObject? countDownRoot;
    [FromScene] private StandardButton? descriptionButton, missionButton, gachaButton, storyButton, liveButton;
    private long? begin, end;
    private long shownMinutes = -1;
    private bool isCounting = true;

    public string EventId => eventId;

    public EventTopStruct? Data { get; private set; }

    public bool IsEventOpen => Data is not null && begin <= TimeService.Instance.NowUnixTime && TimeService.Instance.NowUnixTime < end;

    public void SetUp(EventTopStruct? data)
    {
        if (data is null) return;
        Data = data;
        (begin, end) = (SecondsOf(data.BeginAt), SecondsOf(data.EndAt));
        var isOpen = IsEventOpen;
        if (isOpen) EventHelper.SetTextParams(period, [.. PartsOf(data.BeginAt), .. PartsOf(data.EndAt)]);
        else if (period is not null) period.Object.Parent!.Active = false;
        EventHelper.SetButtonStatus(descriptionButton, true);
        EventHelper.SetButtonStatus(storyButton, true);
        EventHelper.SetButtonStatus(missionButton, isOpen);
        EventHelper.SetButtonStatus(gachaButton, isOpen);
        EventHelper.SetButtonStatus(liveButton, isOpen);
    }

    public void ActivateRoot()
    {
        foreach (var root in roots) root.Active = true;
    }

    /// <summary>Updates the countdown every minute. When the event has ended, returns to the home screen.</summary>
    public void Update()
    {
        if (!isCounting || end is not { } last) return;
        var left = last - TimeService.Instance.NowUnixTime;
        if (left < 0)
        {
            isCounting = false;
            ViewService.Instance.ChangeView(new HomeView.Context());
            return;
        }
        if (left / 60 == shownMinutes) return;
        shownMinutes = left / 60;
        if (countDownRoot is not null) countDownRoot.Active = true;
        countDown?.SetTextParams(TextOf(TimeSpan.FromSeconds(left)));
    }

    private static string TextOf(TimeSpan left) => left.Days < 1
        ? LanguageService.Instance.Text("Event020", left.Hours.ToString("00", CultureInfo.InvariantCulture),
            left.Minutes.ToString("00", CultureInfo.InvariantCulture))
        : LanguageService.Instance.Text("Event019", left.Days + 1);

    /// <summary>
    /// Returns Unix seconds, or null for no date. Local times aren't used to check whether an event is open, because they jump when daylight saving
    /// time changes.
    /// </summary>
    private static long? SecondsOf(string time) => TimeHelper.ToDateTime(time) is null ? null : long.Parse(time, CultureInfo.InvariantCulture);

    /// <summary>Returns year, month, day and name of the weekday, as values for a text.</summary>
    private static object[] PartsOf(string time)
    {
        var date = TimeHelper.ToDateTime(time)!.Value;
        return [.. new[] { "yyyy", "MM", "dd" }.Select(part => date.ToString(part, CultureInfo.InvariantCulture)),
            TimeHelper.GetShortWeekday(date)];
    }
}
