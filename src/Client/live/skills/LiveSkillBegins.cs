namespace Tivane;

/// <summary>
/// Tries to start a skill at each multiple of a time, for example every 10 seconds of the song. Attempts that are due while the skill is active
/// follow when it has ended.
/// </summary>
public sealed class LiveSkillCommandBeginTime : LiveSkillCommandBase
{
    /// <summary>Number of the next attempt, counted from 1.</summary>
    private int everyCount = 1;

    protected override bool IsBegin(long time, LivePlayerParameter? parameter)
    {
        if (time < (long)GetInvocationValue() * everyCount) return false;
        // The next attempt is at the next multiple of the time, even if the random check now prevents the skill from starting.
        everyCount++;
        return true;
    }
}

/// <summary>Tries to start a skill in every frame from the beginning of the chorus on.</summary>
public sealed class LiveSkillCommandBeginChorusTime : LiveSkillCommandBase
{
    protected override bool IsBegin(long time, LivePlayerParameter? parameter) =>
        SoundGamePlayer.Instance.ChorusTime is not 0 and var chorus && time >= chorus;
}

/// <summary>Tries to start a skill while a displayed count, such as the combo, is a multiple of the skill's value.</summary>
public abstract class LiveSkillCommandBeginCount : LiveSkillCommandBase
{
    protected override bool IsBegin(long time, LivePlayerParameter? parameter) =>
        parameter is not null && CountOf(parameter) is >= 1 and var count && GetInvocationValue() is not 0 and var step && count % step == 0;

    protected abstract int CountOf(LivePlayerParameter parameter);
}

public sealed class LiveSkillCommandBeginCombo : LiveSkillCommandBeginCount
{
    protected override int CountOf(LivePlayerParameter parameter) => parameter.AddedComboCount;
}

public sealed class LiveSkillCommandBeginGood : LiveSkillCommandBeginCount
{
    protected override int CountOf(LivePlayerParameter parameter) => parameter.AddedGoodCount;
}

public sealed class LiveSkillCommandBeginGreat : LiveSkillCommandBeginCount
{
    protected override int CountOf(LivePlayerParameter parameter) => parameter.AddedGreatCount;
}

public sealed class LiveSkillCommandBeginPerfect : LiveSkillCommandBeginCount
{
    protected override int CountOf(LivePlayerParameter parameter) => parameter.AddedPerfectCount;
}

public sealed class LiveSkillCommandBeginMiss : LiveSkillCommandBeginCount
{
    protected override int CountOf(LivePlayerParameter parameter) => parameter.AddedMissCount;
}
