namespace Tivane;

/// <summary>An item that the server can send together with the decks. No screen shows this record.</summary>
public sealed class DeckSelectItemStruct : BaseStruct
{
    public string ItemId = "";
    public string Name = "";
    public string Icon = "";
    public string Description = "";
    public int Quantity;

    public override string Key => ItemId;
}

public sealed class DeckSelectItemList : BaseList<DeckSelectItemStruct>;
