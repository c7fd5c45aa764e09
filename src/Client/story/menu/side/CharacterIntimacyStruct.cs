namespace Tivane;

/// <summary>The player's friendship with an idol: points, and the level that they have reached.</summary>
public sealed class CharacterIntimacyStruct : BaseStruct
{
    public string CharacterId = "";
    public int Intimacy;
    public int IntimacyLevel;

    public override string Key => CharacterId;
}

public sealed class CharacterIntimacyList : BaseList<CharacterIntimacyStruct>;
