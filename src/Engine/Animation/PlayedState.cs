namespace Tivane.Engine;

/// <summary>A state while a layer shows it.</summary>
/// <param name="State">What is played.</param>
/// <param name="Time">Seconds that its clip has come, at its own speed; beyond its length it counts on.</param>
/// <param name="FadeLeft">Seconds until it has taken the place of what was shown before.</param>
/// <param name="Fade">Seconds that this takes in all.</param>
public record struct PlayedState(AnimatorState State, double Time, float FadeLeft, float Fade)
{
    /// <summary>A hair's breadth: frames of a sixtieth must end a state of half a second after thirty, not after thirty-one.</summary>
    private const double Tolerance = 1e-4;

    public readonly float Share => Fade > 0 ? 1 - FadeLeft / Fade : 1;

    /// <summary>Passes made; a state without length is at its end at once.</summary>
    public readonly float NormalizedTime => State.Length > 0 ? (float)(Time / State.Length) : 1;

    public readonly bool HasEnded => Time >= State.Length;

    public readonly double TimeInClip => State.IsLooping && State.Length > 0 ? Time % State.Length : Math.Min(Time, State.Length);

    internal void Move(double seconds, float animatorSpeed)
    {
        Time += seconds * animatorSpeed * State.Speed;
        if (Math.Abs(State.Length - Time) < Tolerance) Time = State.Length;
        FadeLeft -= (float)seconds * animatorSpeed;
        if (FadeLeft < Tolerance) FadeLeft = 0;
    }
}
