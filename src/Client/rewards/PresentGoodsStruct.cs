namespace Tivane;

/// <summary>Something that the player gets or could get, on whatever road.</summary>
public sealed class PresentGoodsStruct : BaseStruct
{
    public PresentType Type;
    public string Id = "";

    /// <summary>The name of its picture.</summary>
    public string Icon = "";

    /// <summary>A text id, like the description.</summary>
    public string Name = "";
    public string Description = "";
    public int Quantity;
}

public sealed class PresentGoodsList : BaseList<PresentGoodsStruct>;
