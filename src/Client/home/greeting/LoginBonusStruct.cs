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

    /// <summary>Empty where no day is today's.</summary>
    public List<PresentGoodsStruct> GoodsOfToday =>
        LoginBonusPresentList?.ListData.Find(day => day.LoginCount == LoginCount)?.PresentGoodsList?.ListData ?? [];
}

public sealed class LoginBonusList : BaseList<LoginBonusStruct>;

public enum LoginBonusType
{
    /// <summary>The greeting brings it.</summary>
    Normal = 0,

    /// <summary>With a calendar of its own.</summary>
    Special = 1,
}
