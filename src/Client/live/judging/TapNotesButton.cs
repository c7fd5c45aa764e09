namespace Tivane;

/// <summary>Knows whether a finger lies on a lane's button.</summary>
public sealed class TapNotesButton : Component, IPointerDown, IPointerUp
{
    public bool Press { get; private set; }

    public void OnPointerDown() => Press = true;

    public void OnPointerUp() => Press = false;

    public void OnPointerDown(PointerEvent pointer) => OnPointerDown();

    public void OnPointerUp(PointerEvent pointer) => OnPointerUp();

    /// <summary>The pause hides the button under the finger, and nobody tells of its leaving then.</summary>
    protected override void OnDisable() => Press = false;
}
