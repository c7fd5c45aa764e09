namespace Tivane;

/// <summary>Knows which fingers lie on a lane's button, and tells when each of them came and went.</summary>
public sealed class TapNotesButton : Component, IPointerDown, IPointerUp
{
    private int fingers;

    /// <summary>Whether a finger has come, and when, compared with <see cref="Time.RealMoment"/>.</summary>
    public event Action<bool, double>? Moved;

    public bool Press => fingers > 0;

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
