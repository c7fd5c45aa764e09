namespace Tivane;

/// <summary>A kind of card, with the values that it has before any player has trained it.</summary>
public sealed class CardStruct : BaseStruct
{
    public string CardId = "";
    public string CharacterId = "";

    /// <summary>A text id, like all other names and descriptions in this class.</summary>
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

    /// <summary>Copies the fields that both classes have from a card that a player owns.</summary>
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

    /// <summary>
    /// Converts to the class for owned cards, for screens that only show those. Fields that depend on the owner, such as the level, keep their
    /// default values.
    /// </summary>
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
