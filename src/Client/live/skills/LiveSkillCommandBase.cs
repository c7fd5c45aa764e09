namespace Tivane;

/// <summary>The condition on which a skill starts or ends.</summary>
public abstract class LiveSkillCommandBase
{
    public enum CommandType
    {
        Begin = 0,
        Finish = 1,
    }

    public enum CommandResult
    {
        Idle = 0,

        /// <summary>The condition was met, so that the skill starts or, for an end condition, ends.</summary>
        Begin = 1,

        /// <summary>The condition was met, but the random check has prevented the skill from starting.</summary>
        Fizzle = 2,
    }

    protected LiveSkill ParentSkill { get; private set; } = null!;

    private CommandType Type { get; set; }

    public void Initialize(LiveSkill parentSkill, CommandType commandType) => (ParentSkill, Type) = (parentSkill, commandType);

    /// <summary>
    /// Checks the condition. A start condition also checks how often the skill has started, and decides at random whether it starts now.
    /// </summary>
    /// <param name="time">Time of the song in milliseconds.</param>
    /// <param name="parameter">The counts of judgements, on which some conditions depend; null before the song begins.</param>
    public CommandResult IsBeginCore(long time, LivePlayerParameter? parameter)
    {
        if (Type == CommandType.Begin && ParentSkill.IsUsedUp) return CommandResult.Idle;
        if (!IsBegin(time, parameter)) return CommandResult.Idle;
        if (Type == CommandType.Finish) return CommandResult.Begin;
        if (!IsBeginRandamize()) return CommandResult.Fizzle;
        ParentSkill.Info.InvocationCount++;
        return CommandResult.Begin;
    }

    /// <summary>Called when the skill starts. An end condition stores the present values here, to compare later ones with them.</summary>
    public virtual void OnDone(long time, LivePlayerParameter? parameter) { }

    /// <summary>Whether the condition is met. Despite its name, the method is called for end conditions too.</summary>
    protected abstract bool IsBegin(long time, LivePlayerParameter? parameter);

    /// <summary>The number in the start condition: milliseconds, a combo or a number of judgements. -1 if the skill has no start condition.</summary>
    protected int GetInvocationValue() => ParentSkill.Info.Invocation?.TimingValue ?? -1;

    /// <summary>The number in the end condition: milliseconds, a combo or a number of judgements. -1 if the skill has no end condition.</summary>
    protected int GetTerminationValue() => ParentSkill.Info.Termination?.TimingValue ?? -1;

    /// <summary>Decides at random whether the skill starts. Its rate is the probability. The random number is from 0 to 1, both included.</summary>
    private bool IsBeginRandamize() => Game.Random.Next(ConstList.MAX_PROBAVILITY + 1) / (float)ConstList.MAX_PROBAVILITY <= ParentSkill.Info.Rate;
}
