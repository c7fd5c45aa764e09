namespace Tivane;

/// <summary>A button that acts when it is touched, and not when the finger is lifted. It is used for tapping along with music.</summary>
public sealed class TapPad : Button
{
    /// <summary>Time of the last touch, on the clock of <see cref="Time.RealMoment"/>.</summary>
    public double TouchTime { get; private set; }

    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Touch(pointer.Time);
    }

    public override void OnPointerClick(PointerEvent pointer) { }

    public override void OnSubmit() => Touch(Game.Time.RealMoment);

    private void Touch(double time)
    {
        TouchTime = time;
        Press();
    }
}
