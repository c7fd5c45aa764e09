namespace Tivane;

/// <summary>A login bonus: a series of rewards, one for each day on which the player logs in.</summary>
public sealed class LoginBonusStruct : BaseStruct
{
    /// <summary>Id of the login bonus, also used for the path of the calendar's picture.</summary>
    public string LoginBonusId = "";
    public LoginBonusType Type;
    public string Title = "";
    public int DisplayOrder;

    /// <summary>The current day in the series, from 1.</summary>
    public int LoginCount;
    public LoginBonusPresentList? LoginBonusPresentList;

    /// <summary>The rewards for the day <see cref="LoginCount"/>. Empty if the series has no such day.</summary>
    public List<PresentGoodsStruct> GoodsOfToday =>
        LoginBonusPresentList?.ListData.Find(day => day.LoginCount == LoginCount)?.PresentGoodsList?.ListData ?? [];
}

public sealed class LoginBonusList : BaseList<LoginBonusStruct>;

public enum LoginBonusType
{
    /// <summary>The reward is part of the favourite idol's greeting, <see cref="LoginBonusView"/>.</summary>
    Normal = 0,

    /// <summary>The rewards have a calendar of their own, <see cref="EventLoginBonusView"/>.</summary>
    Special = 1,
}
