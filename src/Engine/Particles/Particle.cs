using System.Numerics;

namespace Tivane.Engine;

internal struct Particle
{
    public Vector3 Position;

    /// <summary>In units per second.</summary>
    public Vector3 Velocity;

    public float Age;
    public float Life;
    public float Size;

    /// <summary>In radians, counter-clockwise.</summary>
    public float Angle;

    /// <summary>In radians per second.</summary>
    public float Spin;

    public int Sprite;

    public void Move(Vector3 gravity, float drag, float seconds)
    {
        Age += seconds;
        Velocity = (Velocity + gravity * seconds) / (1 + drag * seconds);
        Position += Velocity * seconds;
        Angle += Spin * seconds;
    }
}
