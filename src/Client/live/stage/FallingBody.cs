using System.Numerics;

namespace Tivane;

/// <summary>Lets its object fall after <see cref="Fly"/> has thrown it.</summary>
public sealed class FallingBody : Component, IFixedUpdate
{
    /// <summary>Acceleration downwards, in units per second squared.</summary>
    [FromScene] private float gravity = 980;
    private bool isFlying;

    /// <summary>In units per second.</summary>
    public Vector2 Velocity { get; private set; }

    public void Fly(Vector2 velocity) => (Velocity, isFlying) = (velocity, true);

    public void FixedUpdate()
    {
        if (!isFlying) return;
        Velocity -= new Vector2(0, gravity * Time.FixedDelta);
        Transform.WorldPosition += new Vector3(Velocity, 0) * Time.FixedDelta;
    }
}
