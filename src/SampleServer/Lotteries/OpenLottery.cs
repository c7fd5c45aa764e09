using System.Globalization;

namespace Tivane.SampleServer;

/// <summary>A lottery from the first to the last day of a theme. Its id tells it from what it is in other weeks.</summary>
/// <param name="Lottery">Its row.</param>
/// <param name="Theme">What it is about.</param>
/// <param name="Begin">Its first day, and that after its last one; 0 where it never changes.</param>
internal sealed record OpenLottery(Lottery Lottery, LotteryTheme Theme, long Begin, long End)
{
    /// <summary>Room for the number of a day.</summary>
    private const int Days = 100_000;

    /// <summary>Who has opened its page before its end can still draw.</summary>
    public const long SecondsAfterEnd = 60 * 60;

    /// <summary>A number, because banners name it.</summary>
    public string Id => $"{int.Parse(Lottery.LotteryId, CultureInfo.InvariantCulture) * (Begin > 0 ? Days : 1) + Begin}";

    public string StartDate => $"{Begin * Calendar.SecondsOfDay}";

    public string EndDate => $"{(Begin > 0 ? End * Calendar.SecondsOfDay - 1 : ConstList.MAX_UNIX_TIME)}";

    /// <summary>The last day of a lottery before a birthday is the day itself.</summary>
    public bool IsBirthdayAt(long now) => Lottery.Turn == LotteryTurn.Birthday && Calendar.DayOf(now) == End - 1;

    /// <summary>As it is at a moment.</summary>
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

    /// <exception cref="Refusal">There is no such lottery, or it is over.</exception>
    public static OpenLottery Find(string id, long now, Master master)
    {
        if (int.TryParse(id, NumberStyles.None, CultureInfo.InvariantCulture, out var number)
            && master.Of<Lottery>().Find($"{(number < Days ? number : number / Days)}") is { } lottery)
        {
            var found = At(lottery, now, master);
            if (found.Id != id) found = At(lottery, now - SecondsAfterEnd, master);
            if (found.Id == id) return found;
        }
        throw new Refusal(ErrorCode.Outdated, $"There is no lottery '{id}' at this time.");
    }
}
