namespace Tivane;

/// <summary>A present that the player has already taken.</summary>
public sealed class UserPresentHistoryStruct : BaseStruct
{
    public string PresentHistoryId = "";

    /// <summary>The text on the present, as shown to the player.</summary>
    public string Description = "";
    public PresentGoodsStruct PresentGoods = new();

    /// <summary>Unix time in seconds when the player took the present.</summary>
    public string Date = "";

    public override string Key => PresentHistoryId;
}

public sealed class UserPresentHistoryList : BaseList<UserPresentHistoryStruct>;

public sealed class PresentHistoryStruct : BaseStruct
{
    public UserPresentHistoryList PresentHistoryList = new();
}
