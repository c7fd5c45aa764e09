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

    public CardStruct()
    {
    }

    /// <summary>What is the same for all who own such a card.</summary>
    public CardStruct(UserCardBaseStruct card)
    {
        CardId = card.CardId;
        CharacterId = card.CharacterId;
        CardName = card.CardName;
        GroupId = card.GroupId;
        RarityId = card.RarityId;
        DressId = card.DressId;
        SkillCategory = card.SkillCategory;
        SkillLevel = card.SkillLevel;
        CardSkillName = card.CardSkillName;
        CardSkillDescription = card.CardSkillDescription;
        LeaderSkillName = card.LeaderSkillName;
        LeaderSkillDescription = card.LeaderSkillDescription;
        Attribute = card.Attribute;
        Rock = card.Rock;
        Pops = card.Pops;
        Ballade = card.Ballade;
    }

    /// <summary>For screens that show owned cards. All else is as for a card that nobody has.</summary>
    public UserCardStruct ToUserCard() => new()
    {
        CardId = CardId,
        CharacterId = CharacterId,
        CardName = CardName,
        GroupId = GroupId,
        RarityId = RarityId,
        DressId = DressId,
        SkillCategory = SkillCategory,
        SkillLevel = SkillLevel,
        CardSkillName = CardSkillName,
        CardSkillDescription = CardSkillDescription,
        LeaderSkillName = LeaderSkillName,
        LeaderSkillDescription = LeaderSkillDescription,
        Attribute = Attribute,
        Rock = Rock,
        Pops = Pops,
        Ballade = Ballade,
    };
}
