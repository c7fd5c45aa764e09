namespace Tivane;

/// <summary>One of the shops where players pay with medals.</summary>
public sealed class MedalShopStruct : BaseStruct
{
    public string MedalShopId = "";
    public MedalShopType Type;

    /// <summary>A text id.</summary>
    public string Name = "";
    public int DisplayOrder;

    /// <summary>Unix time in seconds, like <see cref="EndAt"/>.</summary>
    public string StartAt = "";
    public string EndAt = "";

    public override string Key => MedalShopId;
}

public sealed class MedalShopList : BaseList<MedalShopStruct>;
