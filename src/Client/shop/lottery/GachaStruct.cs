namespace Tivane;

/// <summary>A lottery: what it costs, and who may come.</summary>
public sealed class GachaStruct : BaseStruct
{
    public string GachaId = "";

    /// <summary>The id of its key visual.</summary>
    public string ImageId = "";

    /// <summary>A text id, like the description.</summary>
    public string Name = "";
    public GachaCategory Category;
    public string Description = "";
    public int DisplayOrder;
    public GachaUseType UseType;

    /// <summary>The ticket, where it takes one.</summary>
    public string ItemId = "";
    public GachaPlayCountList PlayCountList = new();
    public GachaProbabilityStruct Probability = new();

    /// <summary>In Unix seconds, like the end; "0" where it has always been there.</summary>
    public string StartDate = "";
    public string EndDate = "";
}

public sealed class GachaList : BaseList<GachaStruct>;
