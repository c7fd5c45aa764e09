namespace Tivane;

/// <summary>The server's data of a skill. Chances and effects are in ten-thousandths: 10000 means 100 %.</summary>
public class LiveSkillStruct : BaseStruct
{
    public string SkillId = "";

    /// <summary>Text id of the skill's name.</summary>
    public string SkillName = "";
    public string SkillDescription = "";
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
    public int EffectValue;
    public int Priority;
}

/// <summary>The condition on which a skill starts.</summary>
public class SkillInvocationStruct : BaseStruct
{
    public SkillInvocationType Timing;
    public int TimingValue;
}

public class SkillInvocationList : BaseList<SkillInvocationStruct>;

/// <summary>The condition on which a skill ends.</summary>
public class SkillTerminationStruct : BaseStruct
{
    public SkillTerminationType Timing;
    public int TimingValue;
}

public class SkillTerminationList : BaseList<SkillTerminationStruct>;

public enum SkillEffectType
{
    RockScoreUp = 1,
    PopsScoreUp = 2,
    BalladeScoreUp = 3,
    EnhanceDecision = 4,
    ChangeGood = 5,
    ChangeGreat = 6,
    ChangePerfect = 7,
    AllScoreUp = 8,
}

public enum SkillInvocationType
{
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
    Norts = 3,
    MissCount = 4,
}
