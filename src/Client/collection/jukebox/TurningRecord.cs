using System.Numerics;

namespace Tivane;

/// <summary>Turns its object like a record. The speed increases and decreases gradually.</summary>
public sealed class TurningRecord : Component, IUpdate
{
    /// <summary>Full speed in degrees per second, and its change in degrees per second squared.</summary>
    private const float FullSpeed = 60, Acceleration = 90;

    private float speed;

    public bool IsTurning { get; set; }

    public void Update()
    {
        if (speed == 0 && !IsTurning) return;
        speed += Math.Clamp((IsTurning ? FullSpeed : 0) - speed, -Acceleration * Game.Time.Delta, Acceleration * Game.Time.Delta);
        Transform.Angles -= Vector3.UnitZ * (speed * Game.Time.Delta);
    }
}
