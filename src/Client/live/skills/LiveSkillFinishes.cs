namespace Tivane;

/// <summary>Ends a skill when a value, such as the time or the number of notes, has grown by a given amount since the skill's start.</summary>
public abstract class LiveSkillCommandFinish : LiveSkillCommandBase
{
    private long startValue;

    public override void OnDone(long time, LivePlayerParameter? parameter) => startValue = Measure(time, parameter);

    protected override bool IsBegin(long time, LivePlayerParameter? parameter) => Measure(time, parameter) >= startValue + GetTerminationValue();

    protected abstract long Measure(long time, LivePlayerParameter? parameter);
}

public sealed class LiveSkillCommandFinishTime : LiveSkillCommandFinish
{
    protected override long Measure(long time, LivePlayerParameter? parameter) => time;
}

/// <summary>Ends a skill when the combo has grown by a given amount. If the combo breaks, it must reach the same number again from 0.</summary>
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
