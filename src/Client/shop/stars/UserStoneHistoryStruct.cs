namespace Tivane;

/// <summary>History of the stars that the player has bought and spent. The server may send it, but no screen shows it yet.</summary>
public sealed class UserStoneHistoryStruct : BaseStruct
{
    /// <summary>The platform whose store has sold the stars.</summary>
    public PlatformType PlatformType;
    public StoneGetHistoryList StoneGetHistoryList = new();
    public StoneUseHistoryList StoneUseHistoryList = new();

    public UserStoneHistoryStruct()
    {
    }

    public UserStoneHistoryStruct(PlatformType platformType) => PlatformType = platformType;
}

/// <summary>A purchase of stars for money.</summary>
public sealed class StoneGetHistoryStruct : BaseStruct
{
    public string GotAt = "";
    public int Price;
    public int Quantity;
    public string ExpiredAt = "";
}

public sealed class StoneGetHistoryList : BaseList<StoneGetHistoryStruct>;

/// <summary>A use of stars: what the player has paid for, and with how many stars.</summary>
public sealed class StoneUseHistoryStruct : BaseStruct
{
    public string UsedAt = "";

    /// <summary>What the player has paid for.</summary>
    public string Usage = "";
    public int FreeStoneQuantity;
    public int PaidStoneQuantity;
}

public sealed class StoneUseHistoryList : BaseList<StoneUseHistoryStruct>;
