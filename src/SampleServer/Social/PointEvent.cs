namespace Tivane.SampleServer;

/// <summary>
/// A row of the table of events in which players collect points. Only one of them runs at a time. It restarts every month, until the next one begins.
/// </summary>
internal sealed class PointEvent : INeedsTexts
{
    public string EventId = "";

    /// <summary>The first month in which the event runs. The first event of all also runs in earlier months, so that there always is one.</summary>
    public CalendarMonth Begin = null!;

    IEnumerable<string> INeedsTexts.TextIds => ["EventName" + EventId];

    /// <summary>Returns the id of the event that runs in a month (see <see cref="Calendar.MonthOf"/>). Empty if there are no events at all.</summary>
    public static string IdIn(long month, Master master) =>
        master.Of<PointEvent>().FirstOrDefault(row => row.LastRunUpTo(month, master) == month)?.EventId ?? "";

    /// <summary>Returns the last month, up to the given one, in which the event runs. Null if it begins later.</summary>
    public long? LastRunUpTo(long month, Master master)
    {
        var begins = master.Of<PointEvent>().Select(static row => row.Begin.Number).Order().ToList();
        var place = begins.IndexOf(Begin.Number);
        if (place > 0 && month < Begin.Number) return null;
        return place + 1 < begins.Count ? Math.Min(month, begins[place + 1] - 1) : month;
    }
}
