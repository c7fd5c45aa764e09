namespace Tivane.Engine;

/// <summary>Something under way that a step can yield to wait for: a load, a web request, background work.</summary>
public interface IWaitable
{
    bool IsDone { get; }
}

/// <summary>What a step yields to wait. Null waits for the next frame, an <see cref="IWaitable"/> or a <see cref="Step"/> for its end.</summary>
public abstract class Wait
{
    /// <summary>Until after this frame has been drawn.</summary>
    public static readonly Wait EndOfFrame = new PhaseWait(StepPhase.EndOfFrame);

    /// <summary>Until the next fixed step, of which there are fifty in a second of game time.</summary>
    public static readonly Wait FixedStep = new PhaseWait(StepPhase.FixedStep);

    internal virtual StepPhase Phase => StepPhase.Frame;

    /// <summary>Conditions are looked at when they are yielded; a time always takes a frame.</summary>
    internal virtual bool IsTestedAtOnce => false;

    /// <summary>A wait for another step ends in the frame in which that one does.</summary>
    internal virtual bool IsForStep => false;

    internal abstract bool IsOver { get; }

    /// <summary>Seconds of game time, which follows <see cref="Time.Scale"/>.</summary>
    public static Wait Seconds(double seconds) => new TimeWait(seconds, false);

    public static Wait RealSeconds(double seconds) => new TimeWait(seconds, true);

    /// <summary>Until a condition holds: tested at once, then once a frame.</summary>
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

internal enum StepPhase
{
    Frame,
    FixedStep,
    EndOfFrame,
}
