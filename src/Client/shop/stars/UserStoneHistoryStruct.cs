namespace Tivane;

/// <summary>How the player has come by his stars, and where they went. The server may send it; no screen shows it yet.</summary>
public sealed class UserStoneHistoryStruct : BaseStruct
{
    /// <summary>The one whose store sold them.</summary>
    public PlatformType PlatformType;
    public StoneGetHistoryList StoneGetHistoryList = new();
    public StoneUseHistoryList StoneUseHistoryList = new();

    public UserStoneHistoryStruct()
    {
    }

    public UserStoneHistoryStruct(PlatformType platformType) => PlatformType = platformType;
}

/// <summary>Stars that were bought.</summary>
public sealed class StoneGetHistoryStruct : BaseStruct
{
    public string GotAt = "";
    public int Price;
    public int Quantity;
    public string ExpiredAt = "";
}

public sealed class StoneGetHistoryList : BaseList<StoneGetHistoryStruct>;

/// <summary>Stars that were paid for something.</summary>
public sealed class StoneUseHistoryStruct : BaseStruct
{
    public string UsedAt = "";

    /// <summary>For what.</summary>
    public string Usage = "";
    public int FreeStoneQuantity;
    public int PaidStoneQuantity;
}

public sealed class StoneUseHistoryList : BaseList<StoneUseHistoryStruct>;
