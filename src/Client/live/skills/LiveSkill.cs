namespace Tivane;

/// <summary>
/// A skill in a live. It waits for its start condition, acts until its end condition is met, and then, if it belongs to a card in the deck, waits
/// again.
/// </summary>
public sealed class LiveSkill
{
    private readonly LiveSkillManager manager;
    private readonly LiveSkillCommandBase? beginCommand;
    private readonly LiveSkillCommandBase? finishCommand;
    private WaitState nowState = WaitState.BeginWait;

    /// <summary>Key of the active skill's effects, for <see cref="LiveSkillManager.DisableSkill"/>.</summary>
    private int entrySkillNo;

    public enum WaitState
    {
        /// <summary>The skill waits for its start condition.</summary>
        BeginWait = 0,

        /// <summary>The skill is active, and waits for its end condition.</summary>
        EndWait = 1,

        /// <summary>The skill has ended and can't start again.</summary>
        Nop = 2,
    }

    public LiveSkill(LiveSkillManager manager, LiveSkillManager.SkillInfo info, int cardIndex, int slotIndex)
    {
        (this.manager, Info, CardIndex, SlotIndex) = (manager, info, cardIndex, slotIndex);
        beginCommand = BeginOf(info.Invocation?.Timing);
        finishCommand = FinishOf(info.Termination?.Timing);
        beginCommand?.Initialize(this, LiveSkillCommandBase.CommandType.Begin);
        finishCommand?.Initialize(this, LiveSkillCommandBase.CommandType.Finish);
    }

    public LiveSkillManager.SkillInfo Info { get; }

    /// <summary>Slot of the card that has the skill, counted from 0; -1 for the supporter's card.</summary>
    public int CardIndex { get; }

    /// <summary>Slot that determines which side monitor shows the skill: the card's own, or for the supporter's card that of the leader.</summary>
    public int SlotIndex { get; }

    /// <summary>Whether the skill has ended and can't start again.</summary>
    public bool DeadFlag { get; private set; }

    /// <summary>Whether the skill has started as often as its limit allows.</summary>
    internal bool IsUsedUp => Info.InvocationLimit > 0 && Info.InvocationCount >= Info.InvocationLimit;

    public LiveSkillManager.SkillAction UpdateSkill(long time, LivePlayerParameter? parameter)
    {
        if (nowState == WaitState.BeginWait && Is(beginCommand, time, parameter))
        {
            entrySkillNo = manager.EnableSkill(this);
            finishCommand?.OnDone(time, parameter);
            nowState = WaitState.EndWait;
            return LiveSkillManager.SkillAction.Begin;
        }
        if (nowState == WaitState.EndWait && Is(finishCommand, time, parameter))
        {
            manager.DisableSkill(entrySkillNo);
            if (Info.SkillType == LiveSkillManager.SkillType.CardSkill) nowState = WaitState.BeginWait;
            else (nowState, DeadFlag) = (WaitState.Nop, true);
            return LiveSkillManager.SkillAction.Finish;
        }
        return LiveSkillManager.SkillAction.Idle;
    }

    private static bool Is(LiveSkillCommandBase? command, long time, LivePlayerParameter? parameter) =>
        command?.IsBeginCore(time, parameter) == LiveSkillCommandBase.CommandResult.Begin;

    private static LiveSkillCommandBase? BeginOf(SkillInvocationType? timing) => timing switch
    {
        SkillInvocationType.Music => new LiveSkillCommandBeginTime(),
        SkillInvocationType.Chorus => new LiveSkillCommandBeginChorusTime(),
        SkillInvocationType.Combo => new LiveSkillCommandBeginCombo(),
        SkillInvocationType.Good => new LiveSkillCommandBeginGood(),
        SkillInvocationType.Great => new LiveSkillCommandBeginGreat(),
        SkillInvocationType.Perfect => new LiveSkillCommandBeginPerfect(),
        SkillInvocationType.Miss => new LiveSkillCommandBeginMiss(),
        _ => null,
    };

    private static LiveSkillCommandBase? FinishOf(SkillTerminationType? timing) => timing switch
    {
        SkillTerminationType.Time => new LiveSkillCommandFinishTime(),
        SkillTerminationType.Combo => new LiveSkillCommandFinishCombo(),
        SkillTerminationType.Norts => new LiveSkillCommandFinishNotesNum(),
        SkillTerminationType.MissCount => new LiveSkillCommandFinishMiss(),
        _ => null,
    };
}
