namespace Tivane.SampleServer;

/// <summary>A row of the table of login bonuses. Those of the type Special are shown on a calendar of their own.</summary>
internal sealed class LoginBonus
{
    public string LoginBonusId = "";
    public LoginBonusType Type;

    /// <summary>Number of the visit from which on the player gets the bonus.</summary>
    public int FirstVisit;

    /// <summary>The idol beside the calendar, and the calendar's title. The content builder draws both into the calendar's picture.</summary>
    public string CharacterId = "";
    public string Title = "";
}

/// <summary>A row of the table that contains each day of each <see cref="LoginBonus"/>.</summary>
internal sealed class LoginBonusDay
{
    public string LoginBonusDayId = "";
    public string LoginBonusId = "";
    public bool IsSpecial;

    public List<Gift> Goods = [];
}

/// <summary>
/// Gives the daily login bonuses. A player's visits are counted from 1, one for each day on which they play. After its last day, a bonus begins again
/// with its first one.
/// </summary>
internal sealed class LoginBonuses : Area
{
    public void Give(int visit)
    {
        foreach (var bonus in Running(visit))
            foreach (var gift in DayOf(bonus, visit).Goods) gift.BringTo(Call.Player, Master, "PresentBox016");
    }

    /// <param name="visit">Number of the current visit.</param>
    /// <param name="unseen">
    /// The number of visits whose bonuses the player hasn't seen yet, including the current one. They are shown together as the bonus of today.
    /// </param>
    public LoginBonusList Show(int visit, int unseen) =>
        new() { ListData = [.. Running(visit).Select((bonus, i) => Show(bonus, i + 1, visit, unseen))] };

    private IEnumerable<LoginBonus> Running(int visit) => Master.Of<LoginBonus>().Where(bonus => bonus.FirstVisit <= visit);

    private List<LoginBonusDay> DaysOf(LoginBonus bonus) =>
        [.. Master.Of<LoginBonusDay>().Where(day => day.LoginBonusId == bonus.LoginBonusId)];

    private LoginBonusDay DayOf(LoginBonus bonus, int visit)
    {
        var days = DaysOf(bonus);
        return days[(visit - bonus.FirstVisit) % days.Count];
    }

    private LoginBonusStruct Show(LoginBonus bonus, int order, int visit, int unseen)
    {
        var (days, today) = (DaysOf(bonus), DayOf(bonus, visit));
        var unseenDays = Enumerable.Range(0, Math.Min(unseen, visit - bonus.FirstVisit + 1)).Select(back => DayOf(bonus, visit - back));
        var received = unseenDays.SelectMany(static day => day.Goods).SumById();
        var shown = days.Select((day, i) => new LoginBonusPresentStruct
        {
            LoginCount = i + 1,
            IsSpecial = day.IsSpecial,
            PresentGoodsList = (day == today ? received : day.Goods).ShowBrought(Master),
        });
        return new()
        {
            LoginBonusId = bonus.LoginBonusId,
            Type = bonus.Type,
            DisplayOrder = order,
            LoginCount = days.IndexOf(today) + 1,
            LoginBonusPresentList = new() { ListData = [.. shown] },
        };
    }
}
