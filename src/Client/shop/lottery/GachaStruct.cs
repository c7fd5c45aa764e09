namespace Tivane;

/// <summary>A gacha: players pay in its currency to draw random cards.</summary>
public sealed class GachaStruct : BaseStruct
{
    public string GachaId = "";

    /// <summary>Id of the gacha's large picture, the key visual.</summary>
    public string ImageId = "";

    /// <summary>A text id, like <see cref="Description"/>.</summary>
    public string Name = "";
    public GachaCategory Category;
    public string Description = "";
    public int DisplayOrder;
    public GachaUseType UseType;

    /// <summary>Id of the ticket if the gacha takes tickets, otherwise "".</summary>
    public string ItemId = "";
    public GachaPlayCountList PlayCountList = new();
    public GachaProbabilityStruct Probability = new();

    /// <summary>Unix time in seconds, like <see cref="EndDate"/>. "0" if the gacha is always open.</summary>
    public string StartDate = "";
    public string EndDate = "";
}

public sealed class GachaList : BaseList<GachaStruct>;
