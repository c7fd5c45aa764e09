namespace Tivane;

/// <summary>What an idol wears, and what she could.</summary>
public sealed class DressStruct(string characterId) : BaseStruct
{
    public string CharacterId = characterId;
    public string DressId = "";
    public DressDetailList? DressList;

    public DressStruct() : this("") { }

    public override string Key => CharacterId;
}

/// <summary>One of her dresses.</summary>
public sealed class DressDetailStruct : BaseStruct
{
    public string DressId = "";
    public bool IsNew;
    public string Date = "";

    public override string Key => DressId;
}

public sealed class DressDetailList : BaseList<DressDetailStruct>;

/// <summary>Lets an idol change.</summary>
public sealed class DressChangeStruct(string characterId, string dressId) : BaseStruct
{
    public string CharacterId = characterId;
    public string DressId = dressId;

    public DressChangeStruct() : this("", "") { }
}
