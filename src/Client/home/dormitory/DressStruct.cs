namespace Tivane;

/// <summary>The dress that an idol wears, and all dresses from which the player can choose. No screen uses the records in this file.</summary>
public sealed class DressStruct(string characterId) : BaseStruct
{
    public string CharacterId = characterId;
    public string DressId = "";
    public DressDetailList? DressList;

    public DressStruct() : this("") { }

    public override string Key => CharacterId;
}

/// <summary>One of the dresses that an idol can wear.</summary>
public sealed class DressDetailStruct : BaseStruct
{
    public string DressId = "";
    public bool IsNew;
    public string Date = "";

    public override string Key => DressId;
}

public sealed class DressDetailList : BaseList<DressDetailStruct>;

/// <summary>Request to change an idol's dress.</summary>
public sealed class DressChangeStruct(string characterId, string dressId) : BaseStruct
{
    public string CharacterId = characterId;
    public string DressId = dressId;

    public DressChangeStruct() : this("", "") { }
}
