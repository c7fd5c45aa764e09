namespace Tivane;

/// <summary>A card that the player owns.</summary>
public abstract class UserCardBaseStruct : BaseStruct
{
    /// <summary>This very card; two of the same kind differ in it.</summary>
    public string UserCardId = "";

    /// <summary>Its present form.</summary>
    public string CardId = "";

    /// <summary>The form that its training stage belongs to.</summary>
    public string StageCardId = "";
    public string BaseCardId = "";
    public List<string> EnhanceCardIds = [];
    public string CharacterId = "";

    /// <summary>A text id, like those of the skills.</summary>
    public string CardName = "";
    public string GroupId = "";

    /// <summary>The number of a <see cref="RarityType"/>.</summary>
    public string RarityId = "";
    public string DressId = "";
    public int Level;
    public int MaxLevel;
    public SkillCategory SkillCategory;
    public int SkillLevel;
    public string CardSkillName = "";
    public string CardSkillDescription = "";
    public string LeaderSkillName = "";
    public string LeaderSkillDescription = "";
    public AttributeType Attribute;
    public int Rock;
    public int Pops;
    public int Ballade;
    public CardEnhanceType EnhanceType;
    public CardEnhanceType DisplayEnhanceType;

    /// <summary>He has never had one like it, and not looked at it yet.</summary>
    public bool IsNew;

    /// <summary>Kept from being withdrawn.</summary>
    public bool IsLocked;
    public int UnlockScenario;
    public int MaxScenario;
    public EventBonusList EventBonusList = new();

    public override string Key => UserCardId;
}
