namespace Tivane;

/// <summary>A card in an idol's file. The normal and the enhanced form of a card are two entries.</summary>
public sealed class BookCardStruct : BaseStruct
{
    public string CardID = "";

    /// <summary>Text id of the card's name.</summary>
    public string CardName = "";
    public string CharacterId = "";
    public string GroupId = "";
    public string RarityId = "";
    public AttributeType Attribute;
    public string DressId = "";
    public bool IsUnlocked;
    public bool IsNew;

    public override string Key => CardID;
}

public sealed class BookCardList : BaseList<BookCardStruct>;
