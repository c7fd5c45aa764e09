namespace Tivane;

/// <summary>An item, card or currency amount that the player receives or can receive: as a reward, present, purchase or login bonus.</summary>
public sealed class PresentGoodsStruct : BaseStruct
{
    public PresentType Type;

    /// <summary>Id of the item or card. Currencies, such as stars, also have the id of an item.</summary>
    public string Id = "";

    /// <summary>Name of the item's picture file, without path. If empty, <see cref="Id"/> is used.</summary>
    public string Icon = "";

    /// <summary>Text id of the name. <see cref="Description"/> is the text id of what the item is for.</summary>
    public string Name = "";
    public string Description = "";
    public int Quantity;

    /// <summary>Path of the picture: a card's small picture, or the item icon. Empty if neither icon nor id is set.</summary>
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
    /// <summary>Sample data for views that a developer opens alone, without the screen that normally supplies the goods.</summary>
    public static PresentGoodsList Sample => new() { ListData = [Item("101", 30), Item("1", 1)] };

    private static PresentGoodsStruct Item(string id, int quantity) =>
        new() { Id = id, Name = "ItemName" + id, Description = "ItemDescription" + id, Quantity = quantity };
}
