namespace Tivane.Engine;

/// <summary>A state that a layer is playing, with its time and its cross-fade.</summary>
/// <param name="Time">Seconds that the state has played, at its own speed. Grows beyond the state's length.</param>
/// <param name="FadeLeft">Remaining seconds of the cross-fade from the previous state to this one.</param>
/// <param name="Fade">Total seconds of the cross-fade from the previous state to this one; 0 without a cross-fade.</param>
public record struct PlayedState(AnimatorState State, double Time, float FadeLeft, float Fade)
{
    /// <summary>
    /// Seconds. Evens out rounding errors: at 60 frames a second, a state of half a second must end after 30 frames and not after 31.
    /// </summary>
    private const double Tolerance = 1e-4;

    /// <summary>How far the cross-fade to this state has progressed: 1 at its end, or without a cross-fade.</summary>
    public readonly float Share => Fade > 0 ? 1 - FadeLeft / Fade : 1;

    /// <summary>How often the state has played through: 1 at its end. A state without length is always at its end.</summary>
    public readonly float NormalizedTime => State.Length > 0 ? (float)(Time / State.Length) : 1;

    public readonly bool HasEnded => Time >= State.Length;

    /// <summary>
    /// Seconds on the time scale of the state's keyframes: starts again from 0 with each loop, and stays at the end of a state without loop.
    /// </summary>
    public readonly double TimeInClip => State.IsLooping && State.Length > 0 ? Time % State.Length : Math.Min(Time, State.Length);

    internal void Move(double seconds, float animatorSpeed)
    {
        Time += seconds * animatorSpeed * State.Speed;
        if (Math.Abs(State.Length - Time) < Tolerance) Time = State.Length;
        FadeLeft -= (float)seconds * animatorSpeed;
        if (FadeLeft < Tolerance) FadeLeft = 0;
    }
}
