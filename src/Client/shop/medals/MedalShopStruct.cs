namespace Tivane;

/// <summary>One of the shops that take medals.</summary>
public sealed class MedalShopStruct : BaseStruct
{
    public string MedalShopId = "";
    public MedalShopType Type;

    /// <summary>A text id.</summary>
    public string Name = "";
    public int DisplayOrder;

    /// <summary>Seconds since 1970, like the end.</summary>
    public string StartAt = "";
    public string EndAt = "";

    public override string Key => MedalShopId;
}

public sealed class MedalShopList : BaseList<MedalShopStruct>;
