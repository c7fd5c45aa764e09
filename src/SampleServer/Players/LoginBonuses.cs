namespace Tivane.SampleServer;

/// <summary>A row of the bonuses for coming. Those of the type Special have a calendar.</summary>
internal sealed class LoginBonus
{
    public string LoginBonusId = "";
    public LoginBonusType Type;

    /// <summary>The visit on which it begins.</summary>
    public int FirstVisit;

    /// <summary>Who stands beside its calendar, and what is written on it. It comes to the client as a picture.</summary>
    public string CharacterId = "";
    public string Title = "";
}

/// <summary>A row of the days of such a bonus.</summary>
internal sealed class LoginBonusDay
{
    public string LoginBonusDayId = "";
    public string LoginBonusId = "";
    public bool IsSpecial;

    public List<Gift> Goods = [];
}

/// <summary>What players get for coming. Visits are counted from 1, and after its last day a bonus begins anew.</summary>
internal sealed class LoginBonuses : Area
{
    public void Give(int visit)
    {
        foreach (var bonus in Running(visit))
            foreach (var gift in DayOf(bonus, visit).Goods) gift.BringTo(Call.Player, Master, "PresentBox016");
    }

    /// <param name="visit">The present one.</param>
    /// <param name="untold">How many visits he is told of now, with this one. The goods of all of them are shown as those of today.</param>
    public LoginBonusList Show(int visit, int untold) =>
        new() { ListData = [.. Running(visit).Select((bonus, i) => Show(bonus, i + 1, visit, untold))] };

    private IEnumerable<LoginBonus> Running(int visit) => Master.Of<LoginBonus>().Where(bonus => bonus.FirstVisit <= visit);

    private List<LoginBonusDay> DaysOf(LoginBonus bonus) =>
        [.. Master.Of<LoginBonusDay>().Where(day => day.LoginBonusId == bonus.LoginBonusId)];

    private LoginBonusDay DayOf(LoginBonus bonus, int visit)
    {
        var days = DaysOf(bonus);
        return days[(visit - bonus.FirstVisit) % days.Count];
    }

    private LoginBonusStruct Show(LoginBonus bonus, int order, int visit, int untold)
    {
        var (days, today) = (DaysOf(bonus), DayOf(bonus, visit));
        var untoldDays = Enumerable.Range(0, Math.Min(untold, visit - bonus.FirstVisit + 1)).Select(back => DayOf(bonus, visit - back));
        var received = untoldDays.SelectMany(static day => day.Goods).SumById();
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
