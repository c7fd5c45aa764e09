using System.Numerics;

namespace Tivane;

/// <summary>Turns its object like a record, which takes a moment to get going and to come to rest.</summary>
public sealed class TurningRecord : Component, IUpdate
{
    /// <summary>Degrees a second, and how fast it gets there.</summary>
    private const float Turn = 60, Gain = 90;

    private float speed;

    public bool IsTurning { get; set; }

    public void Update()
    {
        if (speed == 0 && !IsTurning) return;
        speed += Math.Clamp((IsTurning ? Turn : 0) - speed, -Gain * Game.Time.Delta, Gain * Game.Time.Delta);
        Transform.Angles -= Vector3.UnitZ * (speed * Game.Time.Delta);
    }
}
