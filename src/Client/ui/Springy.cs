using System.Numerics;

namespace Tivane;

/// <summary>Gives way under a finger and springs back.</summary>
public sealed class Springy : Component, IPointerDown, IPointerUp, IUpdate
{
    private const float PressedSize = 0.95f, Stiffness = 700, Damping = 20;

    /// <summary>Long frames are taken in steps of this, or the spring would run away.</summary>
    private const float Step = 1 / 120f;

    private float size = 1;
    private float speed;
    private float target = 1;

    /// <summary>Sinks with the button's face.</summary>
    [FromScene] public Transform? Label { get; set; }

    /// <summary>How far it sinks.</summary>
    [FromScene] public float Depth { get; set; } = 4;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (Get<Selectable>() is not { IsInteractable: false }) Press(PressedSize, -Depth);
    }

    public void OnPointerUp(PointerEvent pointer) => Press(1, 0);

    public void Update()
    {
        if (size == target && speed == 0) return;
        for (var left = Game.Time.RealDelta; left > 0; left -= Step)
        {
            speed += ((target - size) * Stiffness - speed * Damping) * MathF.Min(left, Step);
            size += speed * MathF.Min(left, Step);
        }
        if (MathF.Abs(size - target) + MathF.Abs(speed) < 0.001f) (size, speed) = (target, 0);
        Transform.Scale = new Vector3(size, size, 1);
    }

    private void Press(float to, float height)
    {
        target = to;
        if (Label is { } label) label.Position = new(0, height, 0);
    }
}
