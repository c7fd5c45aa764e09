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
        Begin = 1,

        /// <summary>The condition was met, but the random check has prevented the skill from starting.</summary>
        Fizzle = 2,
    }

    protected LiveSkill ParentSkill { get; private set; } = null!;

    private CommandType Type { get; set; }

    public void Initialize(LiveSkill parentSkill, CommandType commandType) => (ParentSkill, Type) = (parentSkill, commandType);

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

    protected abstract bool IsBegin(long time, LivePlayerParameter? parameter);

    protected int GetInvocationValue() => ParentSkill.Info.Invocation?.TimingValue ?? -1;

    protected int GetTerminationValue() => ParentSkill.Info.Termination?.TimingValue ?? -1;

    /// <summary>Decides at random whether the skill starts. Its rate is the probability. The random number is from 0 to 1, both included.</summary>
    private bool IsBeginRandamize() => Game.Random.Next(ConstList.MAX_PROBAVILITY + 1) / (float)ConstList.MAX_PROBAVILITY <= ParentSkill.Info.Rate;
}
