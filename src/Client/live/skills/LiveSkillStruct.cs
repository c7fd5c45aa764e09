namespace Tivane;

/// <summary>The server's data of a skill. Chances and effects are in ten-thousandths: 10000 means 100 %.</summary>
public class LiveSkillStruct : BaseStruct
{
    public string SkillId = "";

    /// <summary>Text id of the skill's name.</summary>
    public string SkillName = "";
    public string SkillDescription = "";

    /// <summary>Probability with which the skill starts when its condition is met.</summary>
    public int Rate;

    /// <summary>How often the skill can start in a live; 0 for no limit.</summary>
    public int InvocationLimit;

    /// <summary>Slots of the cards that the skill strengthens, counted from 1. If empty, the skill improves the judgements instead.</summary>
    public List<int> TargetSlotIds = [];
    public SkillEffectList? EffectList;
    public SkillInvocationStruct? Invocation;
    public SkillTerminationStruct? Termination;

    public override string Key => SkillId;
}

public class SkillEffectList : BaseList<SkillEffectStruct>;

public class SkillEffectStruct : BaseStruct
{
    public SkillEffectType EffectType;

    /// <summary>
    /// In ten-thousandths: 1000 strengthens a card, or widens the judgement windows, by 10 %. Not used if the effect raises judgements.
    /// </summary>
    public int EffectValue;

    /// <summary>Not used by the client.</summary>
    public int Priority;
}

/// <summary>The condition on which a skill starts.</summary>
public class SkillInvocationStruct : BaseStruct
{
    public SkillInvocationType Timing;

    /// <summary>
    /// For Music: the skill can start at each multiple of this time, in milliseconds. For Combo to Miss: at each multiple of this number. Not used
    /// for Chorus.
    /// </summary>
    public int TimingValue;
}

public class SkillInvocationList : BaseList<SkillInvocationStruct>;

/// <summary>The condition on which a skill ends.</summary>
public class SkillTerminationStruct : BaseStruct
{
    public SkillTerminationType Timing;

    /// <summary>How many milliseconds the skill acts, or by how much the combo, the judgements or the misses must grow until it ends.</summary>
    public int TimingValue;
}

public class SkillTerminationList : BaseList<SkillTerminationStruct>;

public enum SkillEffectType
{
    RockScoreUp = 1,
    PopsScoreUp = 2,
    BalladeScoreUp = 3,

    /// <summary>Widens the judgement windows.</summary>
    EnhanceDecision = 4,

    /// <summary>Raises worse judgements to good. The next two members raise them to great and perfect.</summary>
    ChangeGood = 5,
    ChangeGreat = 6,
    ChangePerfect = 7,
    AllScoreUp = 8,
}

public enum SkillInvocationType
{
    /// <summary>The skill can start at regular intervals of the song.</summary>
    Music = 1,
    Chorus = 2,
    Combo = 3,
    Good = 4,
    Great = 5,
    Perfect = 6,
    Miss = 7,
}

public enum SkillTerminationType
{
    None = 0,
    Time = 1,
    Combo = 2,

    /// <summary>The skill ends after a number of judgements.</summary>
    Norts = 3,
    MissCount = 4,
}
