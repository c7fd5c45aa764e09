namespace Tivane;

/// <summary>The profile of an idol. All fields are text ids, except for the id and the kana spelling of the name.</summary>
public sealed class CharacterMstStruct : BaseStruct
{
    public string CharacterId = "";
    public string Name = "";
    public string NameKana = "";
    public string NameAlphabet = "";
    public string SchoolYear = "";
    public string Cv = "";
    public string Birthday = "";
    public string Height = "";
    public string BloodType = "";
    public string Favorite = "";
    public string Dislike = "";
    public string Hobby = "";
    public string SpecialSkill = "";
    public string Personality = "";
    public string Comment = "";

    public override string Key => CharacterId;
}

public sealed class CharacterMstList : BaseList<CharacterMstStruct>;
