namespace Tivane;

/// <summary>A card in one of its forms.</summary>
public sealed class BookCardStruct : BaseStruct
{
    public string CardID = "";

    /// <summary>A text id.</summary>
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
