using System.Numerics;

namespace Tivane;

/// <summary>Gives way under a finger and springs back.</summary>
public sealed class Springy : Component, IPointerDown, IPointerUp, IUpdate
{
    private const float PressedSize = 0.95f, Stiffness = 700, Damping = 20;

    /// <summary>Long frames are taken in steps of this, or the spring would run away.</summary>
    private const float Step = 1 / 120f;

    private Vector3 ownScale;
    private Vector3 shownScale;
    private float size = 1;
    private float speed;
    private bool isPressed;
    private bool isSunk;
    private Selectable? control;

    /// <summary>Sinks with the button's face.</summary>
    [FromScene] public Transform? Label { get; set; }

    /// <summary>How far it sinks.</summary>
    [FromScene] public float Depth { get; set; } = 4;

    private float Target => isPressed ? PressedSize : 1;

    public void OnPointerDown(PointerEvent pointer) => isPressed = control is not { IsInteractable: false };

    public void OnPointerUp(PointerEvent pointer) => isPressed = false;

    public void Update()
    {
        // A button that can't be used has a face as low as a pressed one.
        Sink(isPressed || control is { DisabledSprite: not null, IsInteractable: false });
        if (size == Target && speed == 0) return;
        for (var left = Game.Time.RealDelta; left > 0; left -= Step)
        {
            speed += ((Target - size) * Stiffness - speed * Damping) * MathF.Min(left, Step);
            size += speed * MathF.Min(left, Step);
        }
        if (MathF.Abs(size - Target) + MathF.Abs(speed) < 0.001f) (size, speed) = (Target, 0);
        // The scene gives it one, and whoever else changes it meanwhile.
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
