using System.Numerics;

namespace Tivane;

/// <summary>Rests until it is thrown; then it keeps its speed and falls.</summary>
public sealed class FallingBody : Component, IFixedUpdate
{
    /// <summary>Units that its speed gains downwards in each second.</summary>
    [FromScene] private float gravity = 980;
    private bool isFlying;

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; private set; }

    public void Fly(Vector2 velocity) => (Velocity, isFlying) = (velocity, true);

    public void FixedUpdate()
    {
        if (!isFlying) return;
        Velocity -= new Vector2(0, gravity * Time.FixedDelta);
        Transform.WorldPosition += new Vector3(Velocity, 0) * Time.FixedDelta;
    }
}
