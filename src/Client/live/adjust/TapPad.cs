namespace Tivane;

/// <summary>A button that acts when it is touched, and not when the finger leaves: for who taps along with music.</summary>
public sealed class TapPad : Button
{
    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        Press();
    }

    public override void OnPointerClick(PointerEvent pointer) { }
}
