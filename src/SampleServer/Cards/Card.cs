namespace Tivane.SampleServer;

/// <summary>A row of the table of all cards.</summary>
internal sealed class Card : INeedsTexts
{
    public string CardId = "";

    /// <summary>Id of the card's second form, which it gets when it is enhanced. The rarity of that form is one level higher.</summary>
    public string EnhancedCardId = "";
    public string CharacterId = "";
    public RarityType Rarity;
    public string DressId = "";
    public string EnhancedDressId = "";
    public AttributeType Attribute;
    public string Skill = "";
    public string LeaderSkill = "";

    /// <summary>The card's strengths in the three styles of music, without training.</summary>
    public int Rock;
    public int Pops;
    public int Ballade;

    /// <summary>Whether a new player gets one copy of the card. The first six of these cards are their first unit.</summary>
    public bool IsFirst;

    /// <summary>Id of the voice line that is played when the card is drawn. The id of its text is "Line" followed by this one.</summary>
    public string DrawnLine => Line(1);

    /// <summary>Id of the voice line that is played when the card is enhanced. Empty for rarities below SSR, which have none.</summary>
    public string EnhancedLine => Rarity >= RarityType.SSR ? Line(2) : "";

    IEnumerable<string> INeedsTexts.TextIds =>
        ["CardName" + CardId, "Line" + DrawnLine, .. EnhancedLine == "" ? Array.Empty<string>() : ["Line" + EnhancedLine]];

    /// <summary>
    /// Returns an id like those of <see cref="Voices.Cue"/>. The lines of the card 100102, the second card of the idol 1, are her lines 1021 and
    /// 1022.
    /// </summary>
    private string Line(int number) => $"720{CardId[2..4]}1{CardId[4..]}{number}";
}

/// <summary>A row of the table of skills, one of which each card uses in a live. The ids of a skill's texts contain the skill's id.</summary>
internal sealed class Skill : INeedsTexts
{
    public string SkillId = "";
    public SkillCategory Category;

    /// <summary>
    /// The probability that the skill works when it is triggered, and how much higher this is with each skill level. Both in ten-thousandths, like
    /// <see cref="Value"/>.
    /// </summary>
    public int Rate;
    public int RatePerLevel;
    public SkillEffectType Effect;
    public int Value;

    /// <summary>
    /// What triggers the skill, and at which interval: every <see cref="BeginValue"/> milliseconds for Music, otherwise after so many notes of this
    /// kind.
    /// </summary>
    public SkillInvocationType Begin;
    public int BeginValue;

    /// <summary>What ends the effect. For Time, <see cref="EndValue"/> is its duration in milliseconds.</summary>
    public SkillTerminationType End;
    public int EndValue;

    public int RateAt(int level) => Rate + (level - 1) * RatePerLevel;

    /// <summary>Returns the id of the text that describes the skill at this level. The text is generated from this row.</summary>
    public string DescriptionAt(int level) => $"SkillDescription{SkillId}.{level}";

    IEnumerable<string> INeedsTexts.TextIds => ["SkillName" + SkillId, $"SkillBegin{Begin}", $"SkillEffect{Effect}"];
}
