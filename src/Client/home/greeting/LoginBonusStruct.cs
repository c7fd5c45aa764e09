namespace Tivane;

/// <summary>What the player gets for coming, day by day.</summary>
public sealed class LoginBonusStruct : BaseStruct
{
    /// <summary>Names the calendar's picture.</summary>
    public string LoginBonusId = "";
    public LoginBonusType Type;
    public string Title = "";
    public int DisplayOrder;

    /// <summary>The day at which the player is.</summary>
    public int LoginCount;
    public LoginBonusPresentList? LoginBonusPresentList;

    /// <summary>What the day <see cref="LoginCount"/> brings; empty when the list has no such day.</summary>
    public List<PresentGoodsStruct> GoodsOfToday =>
        LoginBonusPresentList?.ListData.Find(day => day.LoginCount == LoginCount)?.PresentGoodsList?.ListData ?? [];
}

public sealed class LoginBonusList : BaseList<LoginBonusStruct>;

public enum LoginBonusType
{
    /// <summary>Shown in the greeting, <see cref="LoginBonusView"/>.</summary>
    Normal = 0,

    /// <summary>With a calendar of its own.</summary>
    Special = 1,
}
