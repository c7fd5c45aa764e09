namespace Tivane.Engine;

/// <summary>A running operation that a step can wait for by yielding it, such as a load, a web request or work on another thread.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}

/// <summary>
/// A step yields an object of this class to wait. It can also yield null to wait for the next frame, or an <see cref="IWaitable"/> or a
/// <see cref="Step"/> to wait for its end.
/// </summary>
public abstract class Wait
{
    /// <summary>Waits until the current frame has been drawn.</summary>
    public static readonly Wait EndOfFrame = new PhaseWait(StepPhase.EndOfFrame);

    /// <summary>Waits until the next fixed update. There are fifty of them in a second of game time.</summary>
    public static readonly Wait FixedStep = new PhaseWait(StepPhase.FixedStep);

    internal virtual StepPhase Phase => StepPhase.Frame;

    /// <summary>
    /// Whether the wait is checked as soon as it is yielded, so that the step continues without delay if it is already over. Otherwise the step
    /// always pauses, even for a wait of 0 seconds.
    /// </summary>
    internal virtual bool IsTestedAtOnce => false;

    /// <summary>Whether this is a wait for another step. Such a wait ends in the same frame as the other step.</summary>
    internal virtual bool IsForStep => false;

    internal abstract bool IsOver { get; }

    /// <summary>Waits for some seconds of game time, which runs at the speed <see cref="Time.Scale"/>.</summary>
    public static Wait Seconds(double seconds) => new TimeWait(seconds, false);

    /// <summary>Waits for some seconds of real time, whatever <see cref="Time.Scale"/> is.</summary>
    public static Wait RealSeconds(double seconds) => new TimeWait(seconds, true);

    /// <summary>Waits until a condition is true. The condition is checked immediately, then once a frame.</summary>
    public static Wait Until(Func<bool> condition) => new ConditionWait(condition, true);

    public static Wait While(Func<bool> condition) => new ConditionWait(condition, false);

    internal static Wait? For(object? yielded) => yielded switch
    {
        null => null,
        Wait wait => wait,
        Step step => new StepWait(step),
        IWaitable waitable => new WaitableWait(waitable),
        _ => throw new InvalidOperationException(
            $"A step yielded a {yielded.GetType().Name}. It can yield null, a Wait, an iterator, another step's handle or an IWaitable."),
    };

    private sealed class PhaseWait(StepPhase phase) : Wait
    {
        internal override StepPhase Phase => phase;
        internal override bool IsOver => true;
    }

    private sealed class TimeWait(double seconds, bool isReal) : Wait
    {
        private readonly double end = (isReal ? Game.Time.RealNow : Game.Time.Now) + seconds;

        internal override bool IsOver => (isReal ? Game.Time.RealNow : Game.Time.Now) >= end;
    }

    private sealed class ConditionWait(Func<bool> condition, bool awaited) : Wait
    {
        internal override bool IsTestedAtOnce => true;
        internal override bool IsOver => condition() == awaited;
    }

    private sealed class StepWait(Step step) : Wait
    {
        internal override bool IsTestedAtOnce => true;
        internal override bool IsForStep => true;
        internal override bool IsOver => step.HasEnded;
    }

    private sealed class WaitableWait(IWaitable waitable) : Wait
    {
        internal override bool IsTestedAtOnce => true;
        internal override bool IsOver => waitable.IsDone;
    }
}

/// <summary>The part of a frame in which a waiting step is resumed. <see cref="GameLoop.RunFrame"/> shows their order.</summary>
internal enum StepPhase
{
    /// <summary>Between <c>Update</c> and <c>LateUpdate</c> of the components.</summary>
    Frame,
    FixedStep,
    EndOfFrame,
}
