namespace Tivane;

/// <summary>Decides when a skill begins, or when it ends.</summary>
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

        /// <summary>It was time, but chance was against it.</summary>
        Fizzle = 2,
    }

    protected LiveSkill ParentSkill { get; private set; } = null!;

    private CommandType Type { get; set; }

    public void Initialize(LiveSkill parentSkill, CommandType commandType) => (ParentSkill, Type) = (parentSkill, commandType);

    /// <param name="time">Of the music, in milliseconds.</param>
    /// <param name="parameter">The counts; none before the music begins.</param>
    public CommandResult IsBeginCore(long time, LivePlayerParameter? parameter)
    {
        if (Type == CommandType.Begin && ParentSkill.IsUsedUp) return CommandResult.Idle;
        if (!IsBegin(time, parameter)) return CommandResult.Idle;
        if (Type == CommandType.Finish) return CommandResult.Begin;
        if (!IsBeginRandamize()) return CommandResult.Fizzle;
        ParentSkill.Info.InvocationCount++;
        return CommandResult.Begin;
    }

    /// <summary>The skill has begun: what the end is measured by counts from here.</summary>
    public virtual void OnDone(long time, LivePlayerParameter? parameter) { }

    protected abstract bool IsBegin(long time, LivePlayerParameter? parameter);

    protected int GetInvocationValue() => ParentSkill.Info.Invocation?.TimingValue ?? -1;

    protected int GetTerminationValue() => ParentSkill.Info.Termination?.TimingValue ?? -1;

    /// <summary>Chance from 0 to 1, both included.</summary>
    private bool IsBeginRandamize() => Game.Random.Next(ConstList.MAX_PROBAVILITY + 1) / (float)ConstList.MAX_PROBAVILITY <= ParentSkill.Info.Rate;
}
