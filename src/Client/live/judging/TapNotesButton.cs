namespace Tivane;

/// <summary>The button of a lane. Counts the fingers on it, and reports when each of them touches and leaves it.</summary>
public sealed class TapNotesButton : Component, IPointerDown, IPointerUp
{
    private int fingers;

    /// <summary>
    /// Raised when a finger touches the button (true) or leaves it (false), with the time on the clock of <see cref="Time.RealMoment"/>.
    /// </summary>
    public event Action<bool, double>? Moved;

    public bool Press => fingers > 0;

    // The engine calls the overloads with a PointerEvent, which contains the time of the touch. These are for code that has no such event.
    public void OnPointerDown() => Touch(Game.Time.RealMoment);

    public void OnPointerUp() => Lift(Game.Time.RealMoment);

    public void OnPointerDown(PointerEvent pointer) => Touch(pointer.Time);

    public void OnPointerUp(PointerEvent pointer) => Lift(pointer.Time);

    private void Touch(double time)
    {
        fingers++;
        Moved?.Invoke(true, time);
    }

    private void Lift(double time)
    {
        if (!Press) return;
        fingers--;
        Moved?.Invoke(false, time);
    }
}
