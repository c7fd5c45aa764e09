namespace Tivane.SampleServer;

/// <summary>A row of the bonuses for coming. Those of the type Special have a calendar.</summary>
internal sealed class LoginBonus
{
    public string LoginBonusId = "";
    public LoginBonusType Type;
}

/// <summary>A row of the days of such a bonus.</summary>
internal sealed class LoginBonusDay
{
    public string LoginBonusDayId = "";
    public string LoginBonusId = "";
    public bool IsSpecial;

    public List<Gift> Goods = [];
}

internal sealed class LoginBonuses : Area
{
    /// <summary>Gives the player what the day brings. After its last day a bonus begins anew.</summary>
    /// <param name="visit">On how many days he has come, with this one.</param>
    public LoginBonusList Receive(int visit) => new() { ListData = [.. Master.Of<LoginBonus>().Select((bonus, i) => Receive(bonus, i + 1, visit))] };

    private LoginBonusStruct Receive(LoginBonus bonus, int order, int visit)
    {
        var days = Master.Of<LoginBonusDay>().Where(day => day.LoginBonusId == bonus.LoginBonusId).ToList();
        var today = (visit - 1) % days.Count;
        days[today].Goods.GiveTo(Call.Player, Master);
        return new()
        {
            LoginBonusId = bonus.LoginBonusId,
            Type = bonus.Type,
            DisplayOrder = order,
            LoginCount = today + 1,
            LoginBonusPresentList = new() { ListData = [.. days.Select((day, i) => new LoginBonusPresentStruct { LoginCount = i + 1, IsSpecial = day.IsSpecial, PresentGoodsList = day.Goods.Show(Master) })] },
        };
    }
}
