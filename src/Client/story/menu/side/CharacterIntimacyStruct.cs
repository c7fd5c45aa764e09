namespace Tivane;

/// <summary>How well the player knows an idol.</summary>
public sealed class CharacterIntimacyStruct : BaseStruct
{
    public string CharacterId = "";
    public int Intimacy;
    public int IntimacyLevel;

    public override string Key => CharacterId;
}

public sealed class CharacterIntimacyList : BaseList<CharacterIntimacyStruct>;
