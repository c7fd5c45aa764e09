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

    /// <summary>Cards are shown as cards, all else in the frame of items. Empty where nothing names a picture.</summary>
    public string PicturePath => this switch
    {
        { Type: PresentType.Card, Id.Length: > 0 } => PathHelper.SmallCardIconPath(Id),
        { Icon.Length: > 0 } => PathHelper.ItemIconPath(Icon),
        { Id.Length: > 0 } => PathHelper.ItemIconPath(Id),
        _ => "",
    };
}

public sealed class PresentGoodsList : BaseList<PresentGoodsStruct>
{
    /// <summary>For views that are only looked at.</summary>
    public static PresentGoodsList Sample => new() { ListData = [Item("101", 30), Item("1", 1)] };

    private static PresentGoodsStruct Item(string id, int quantity) =>
        new() { Id = id, Name = "ItemName" + id, Description = "ItemDescription" + id, Quantity = quantity };
}
