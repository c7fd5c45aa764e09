namespace Tivane;

/// <summary>Once something has grown by a value since the skill began.</summary>
public abstract class LiveSkillCommandFinish : LiveSkillCommandBase
{
    private long onDone;

    public override void OnDone(long time, LivePlayerParameter? parameter) => onDone = Measure(time, parameter);

    protected override bool IsBegin(long time, LivePlayerParameter? parameter) => Measure(time, parameter) >= onDone + GetTerminationValue();

    protected abstract long Measure(long time, LivePlayerParameter? parameter);
}

public sealed class LiveSkillCommandFinishTime : LiveSkillCommandFinish
{
    protected override long Measure(long time, LivePlayerParameter? parameter) => time;
}

/// <summary>A combo that breaks has to grow beyond the mark anew.</summary>
public sealed class LiveSkillCommandFinishCombo : LiveSkillCommandFinish
{
    protected override long Measure(long time, LivePlayerParameter? parameter) => parameter?.ComboCount ?? 0;
}

public sealed class LiveSkillCommandFinishMiss : LiveSkillCommandFinish
{
    protected override long Measure(long time, LivePlayerParameter? parameter) => parameter?.RealMissCount ?? 0;
}

public sealed class LiveSkillCommandFinishNotesNum : LiveSkillCommandFinish
{
    protected override long Measure(long time, LivePlayerParameter? parameter) => parameter?.NortsCount ?? 0;
}
