namespace Tivane;

/// <summary>A skill as the server describes it. Chances and effects are in ten-thousandths.</summary>
public class LiveSkillStruct : BaseStruct
{
    public string SkillId = "";

    /// <summary>Ids of the name's and the description's text.</summary>
    public string SkillName = "";
    public string SkillDescription = "";
    public int Rate;

    /// <summary>How often it can begin in a live; 0 for as often as it likes.</summary>
    public int InvocationLimit;

    /// <summary>The slots whose cards it strengthens, counted from 1. Without any it acts on the judgement.</summary>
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

/// <summary>When a skill begins.</summary>
public class SkillInvocationStruct : BaseStruct
{
    public SkillInvocationType Timing;
    public int TimingValue;
}

public class SkillInvocationList : BaseList<SkillInvocationStruct>;

/// <summary>When a skill ends.</summary>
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
