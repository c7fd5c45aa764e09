using System.Numerics;

namespace Tivane;

/// <summary>Makes a control shrink slightly while it is pressed, and spring back when it is released.</summary>
public sealed class Springy : Component, IPointerDown, IPointerUp, IUpdate
{
    private const float PressedSize = 0.95f, Stiffness = 700, Damping = 20;

    /// <summary>
    /// Seconds. Longer frames are simulated in several steps of this length, as the spring simulation gets unstable with longer ones.
    /// </summary>
    private const float Step = 1 / 120f;

    private Vector3 ownScale;
    private Vector3 shownScale;
    private float size = 1;
    private float speed;
    private bool isPressed;
    private bool isSunk;
    private Selectable? control;

    /// <summary>The label, which moves down together with the button's face while the button is pressed or disabled.</summary>
    [FromScene] public Transform? Label { get; set; }

    /// <summary>How far the label moves down while the button is pressed.</summary>
    [FromScene] public float Depth { get; set; } = 4;

    private float Target => isPressed ? PressedSize : 1;

    public void OnPointerDown(PointerEvent pointer) => isPressed = control is not { IsInteractable: false };

    public void OnPointerUp(PointerEvent pointer) => isPressed = false;

    public void Update()
    {
        // The picture of a disabled button has its face as low as that of a pressed one, so the label has to be lower too.
        Sink(isPressed || control is { DisabledSprite: not null, IsInteractable: false });
        if (size == Target && speed == 0) return;
        for (var left = Game.Time.RealDelta; left > 0; left -= Step)
        {
            speed += ((Target - size) * Stiffness - speed * Damping) * MathF.Min(left, Step);
            size += speed * MathF.Min(left, Step);
        }
        if (MathF.Abs(size - Target) + MathF.Abs(speed) < 0.001f) (size, speed) = (Target, 0);
        // If the scale isn't the one set here in the last frame, the scene or other code has changed it: it is the new scale at rest.
        if (Transform.Scale != shownScale) ownScale = Transform.Scale;
        Transform.Scale = shownScale = ownScale * new Vector3(size, size, 1);
    }

    protected override void OnCreate() => control = Get<Selectable>();

    protected override void OnDisable() => isPressed = false;

    private void Sink(bool value)
    {
        if (isSunk == value) return;
        isSunk = value;
        if (Label is { } label) label.Position += new Vector3(0, value ? -Depth : Depth, 0);
    }
}
