namespace Tivane.SampleServer;

/// <summary>A row of all cards there are.</summary>
internal sealed class Card : INeedsTexts
{
    public string CardId = "";

    /// <summary>What it becomes when it is enhanced; the rarity is then one higher.</summary>
    public string EnhancedCardId = "";
    public string CharacterId = "";
    public RarityType Rarity;
    public string DressId = "";
    public string EnhancedDressId = "";
    public AttributeType Attribute;
    public string Skill = "";
    public string LeaderSkill = "";
    public int Rock;
    public int Pops;
    public int Ballade;

    /// <summary>A new player has it.</summary>
    public bool IsFirst;

    /// <summary>The cue of what she says when the card is drawn. "Line" with a cue is the id of its text.</summary>
    public string DrawnLine => Line(1);

    /// <summary>The cue of what she says when it is enhanced, or empty: only the rarest cards speak then.</summary>
    public string EnhancedLine => Rarity >= RarityType.SSR ? Line(2) : "";

    IEnumerable<string> INeedsTexts.TextIds =>
        ["CardName" + CardId, "Line" + DrawnLine, .. EnhancedLine == "" ? Array.Empty<string>() : ["Line" + EnhancedLine]];

    private string Line(int number) => $"720{CardId[2..4]}1{CardId[4..]}{number}";
}

/// <summary>A row of what cards can do in a live. Its texts are found by its id.</summary>
internal sealed class Skill : INeedsTexts
{
    public string SkillId = "";
    public SkillCategory Category;

    /// <summary>How often a try succeeds, in ten-thousandths like the value, and by how much more with each level.</summary>
    public int Rate;
    public int RatePerLevel;
    public SkillEffectType Effect;
    public int Value;
    public SkillInvocationType Begin;
    public int BeginValue;
    public SkillTerminationType End;
    public int EndValue;

    public int RateAt(int level) => Rate + (level - 1) * RatePerLevel;

    /// <summary>A text id. What it says is made of this row.</summary>
    public string DescriptionAt(int level) => $"SkillDescription{SkillId}.{level}";

    IEnumerable<string> INeedsTexts.TextIds => ["SkillName" + SkillId, $"SkillBegin{Begin}", $"SkillEffect{Effect}"];
}
