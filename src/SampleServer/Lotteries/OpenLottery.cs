using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>A lottery during one of its themes. With each theme it has another id.</summary>
/// <param name="Lottery">The lottery's row in its table.</param>
/// <param name="Theme">The row of its present theme.</param>
/// <param name="Begin">
/// Number of the first day with this theme, as <see cref="Calendar.DayOf"/> counts them (since 1970, in UTC). <c>End</c> is that of the day after the
/// last one. Both are 0 if the lottery never changes.
/// </param>
internal sealed record OpenLottery(Lottery Lottery, LotteryTheme Theme, long Begin, long End)
{
    /// <summary>
    /// If a lottery has changing themes, its id for clients is its number times this factor, plus the number of the theme's first day. The factor is
    /// higher than any day's number.
    /// </summary>
    private const int DayFactor = 100_000;

    /// <summary>For so long after the end of a theme, players who still have its page open can draw cards.</summary>
    public const long SecondsAfterEnd = 60 * 60;

    /// <summary>The lottery's id for clients. It has to be a number, because banners refer to the lottery with a number.</summary>
    public string Id => $"{int.Parse(Lottery.LotteryId, CultureInfo.InvariantCulture) * (Begin > 0 ? DayFactor : 1) + Begin}";

    public string StartDate => $"{Begin * Calendar.SecondsOfDay}";

    public string EndDate => $"{(Begin > 0 ? End * Calendar.SecondsOfDay - 1 : ConstList.MAX_UNIX_TIME)}";

    /// <summary>Whether today is the idol's birthday in a birthday lottery. It is always the last day of the theme.</summary>
    public bool IsBirthdayAt(long now) => Lottery.Turn == LotteryTurn.Birthday && Calendar.DayOf(now) == End - 1;

    /// <summary>Returns the lottery with the theme that it has at the given time.</summary>
    public static OpenLottery At(Lottery lottery, long now, Master master)
    {
        var themes = master.Of<LotteryTheme>().Where(theme => theme.LotteryId == lottery.LotteryId).ToList();
        var day = Calendar.DayOf(now);
        switch (lottery.Turn)
        {
            case LotteryTurn.Week:
                var week = Calendar.WeekOf(now);
                var (monday, nextMonday) = (Calendar.BeginOfWeek(week), Calendar.BeginOfWeek(week + 1));
                return new(lottery, themes[(int)(week % themes.Count)], Calendar.DayOf(monday), Calendar.DayOf(nextMonday));
            case LotteryTurn.Month:
                var month = Calendar.MonthOf(now);
                var (first, nextFirst) = (Calendar.BeginOfMonth(month), Calendar.BeginOfMonth(month + 1));
                return new(lottery, themes[(int)(month % themes.Count)], Calendar.DayOf(first), Calendar.DayOf(nextFirst));
            case LotteryTurn.Birthday:
                var thisYear = DateTime.UnixEpoch.AddSeconds(now).Year;
                var birthdays = (
                    from theme in themes
                    from year in (int[])[thisYear - 1, thisYear, thisYear + 1]
                    let birthday = master.Of<Idol>()[theme.Idols[1]].BirthdayIn(year)
                    orderby birthday
                    select (Day: birthday, Theme: theme)).ToList();
                var next = birthdays.FindIndex(entry => entry.Day >= day);
                return new(lottery, birthdays[next].Theme, birthdays[next - 1].Day + 1, birthdays[next].Day + 1);
            default:
                return new(lottery, themes[0], 0, 0);
        }
    }

    /// <exception cref="Refusal">There is no lottery with this id, or it has ended.</exception>
    public static OpenLottery Find(string id, long now, Master master)
    {
        if (int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            && master.Of<Lottery>().Find($"{(number < DayFactor ? number : number / DayFactor)}") is { } lottery)
        {
            foreach (var time in (long[])[now, now - SecondsAfterEnd])
            {
                if (lottery.EventId.Length > 0 && lottery.EventId != PointEvent.IdIn(Calendar.MonthOf(time), master)) continue;
                var found = At(lottery, time, master);
                if (found.Id == id) return found;
            }
        }
        throw new Refusal(ErrorCode.Outdated, $"There is no lottery '{id}' at this time.");
    }
}
