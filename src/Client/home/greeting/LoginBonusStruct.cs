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
}

public sealed class LoginBonusList : BaseList<LoginBonusStruct>;

public enum LoginBonusType
{
    /// <summary>The same every day; the greeting brings it.</summary>
    Normal = 0,

    /// <summary>With a calendar of its own.</summary>
    Special = 1,
}
