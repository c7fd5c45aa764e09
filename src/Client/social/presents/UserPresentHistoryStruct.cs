namespace Tivane;

/// <summary>A present that the player has taken.</summary>
public sealed class UserPresentHistoryStruct : BaseStruct
{
    public string PresentHistoryId = "";

    /// <summary>The words that were on it.</summary>
    public string Description = "";
    public PresentGoodsStruct PresentGoods = new();

    /// <summary>When he took it, in Unix seconds.</summary>
    public string Date = "";

    public override string Key => PresentHistoryId;
}

public sealed class UserPresentHistoryList : BaseList<UserPresentHistoryStruct>;

public sealed class PresentHistoryStruct : BaseStruct
{
    public UserPresentHistoryList PresentHistoryList = new();
}
