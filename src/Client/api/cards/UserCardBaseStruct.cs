namespace Tivane;

/// <summary>A card that the player owns, either in the card list or in the waiting room.</summary>
public abstract class UserCardBaseStruct : BaseStruct
{
    /// <summary>The id of this individual card. Two cards of the same kind have different ids.</summary>
    public string UserCardId = "";

    /// <summary>The id of the form in which the card is shown: normal or enhanced.</summary>
    public string CardId = "";

    /// <summary>
    /// The id of the form that the card has reached by training, even if it is shown in another. Training materials refer to this id.
    /// </summary>
    public string StageCardId = "";

    /// <summary>The id of the card's normal form. <see cref="EnhanceCardIds"/> contains that of its enhanced form.</summary>
    public string BaseCardId = "";
    public List<string> EnhanceCardIds = [];
    public string CharacterId = "";

    /// <summary>A text id, like the names and descriptions of the card's skills.</summary>
    public string CardName = "";
    public string GroupId = "";

    /// <summary>The rarity, as the number of a <see cref="RarityType"/>.</summary>
    public string RarityId = "";

    /// <summary>The id of the dress that the idol wears in the form in which the card is shown.</summary>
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

    // The card's strength in each musical style.
    public int Rock;
    public int Pops;
    public int Ballade;

    // The form that the card has reached, and the one in which it is shown.
    public CardEnhanceType EnhanceType;
    public CardEnhanceType DisplayEnhanceType;

    /// <summary>Whether the player has protected the card from being given up for medals.</summary>
    public bool IsLocked;

    // UnlockScenario and MaxScenario aren't used.
    public int UnlockScenario;
    public int MaxScenario;
    public EventBonusList EventBonusList = new();

    public override string Key => UserCardId;
}
