using System.Numerics;

namespace Tivane.Engine;

internal struct Particle
{
    /// <summary>Relative to the object's pivot, or to the scene if <see cref="ParticleSystem.StaysBehind"/> is set.</summary>
    public Vector3 Position;

    /// <summary>In units per second.</summary>
    public Vector3 Velocity;

    /// <summary>Seconds since the particle was created. It disappears when this reaches <see cref="Life"/>.</summary>
    public float Age;
    public float Life;

    /// <summary>Width in units, before the factors of <see cref="ParticleSystem.Sizes"/>.</summary>
    public float Size;

    /// <summary>In radians, counter-clockwise.</summary>
    public float Angle;

    /// <summary>In radians per second.</summary>
    public float Spin;

    /// <summary>Index in <see cref="ParticleSystem.Sprites"/>.</summary>
    public int Sprite;

    public void Move(Vector3 gravity, float drag, float seconds)
    {
        Age += seconds;
        Velocity = (Velocity + gravity * seconds) / (1 + drag * seconds);
        Position += Velocity * seconds;
        Angle += Spin * seconds;
    }
}
