namespace Tivane;

/// <summary>A card as it is for everybody, before anybody has trained it.</summary>
public sealed class CardStruct : BaseStruct
{
    public string CardId = "";
    public string CharacterId = "";

    /// <summary>Text ids, like all names and descriptions here.</summary>
    public string CardName = "";
    public string GroupId = "";
    public string RarityId = "";
    public string DressId = "";
    public SkillCategory SkillCategory;
    public int SkillLevel;
    public string CardSkillName = "", CardSkillDescription = "";
    public string LeaderSkillName = "", LeaderSkillDescription = "";
    public AttributeType Attribute;
    public int Rock;
    public int Pops;
    public int Ballade;
}
