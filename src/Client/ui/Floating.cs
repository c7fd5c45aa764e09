using System.Numerics;

namespace Tivane;

/// <summary>Moves an object slightly around its position in an endless loop, as if it were breathing or floating.</summary>
public sealed class Floating : Component, IUpdate
{
    private Vector3 place;
    private Vector3 angles;
    private Vector3 scale;

    /// <summary>The greatest distance from the original position to each side, horizontally and vertically.</summary>
    [FromScene] public Vector2 Way { get; set; }

    /// <summary>The greatest rotation to each side, in degrees.</summary>
    [FromScene] public float Turn { get; set; }

    /// <summary>By which fraction the object grows and shrinks, horizontally and vertically.</summary>
    [FromScene] public Vector2 Growth { get; set; }

    [FromScene] public float Seconds { get; set; } = 4;

    /// <summary>Start position in the loop, from 0 to 1. Different values keep neighbouring objects from moving in sync.</summary>
    [FromScene] public float Phase { get; set; }

    public void Update()
    {
        var angle = (float)(Game.Time.Now / Seconds + Phase) * MathF.Tau;
        // Rotation and sideways movement lag behind the vertical movement, which makes the object look heavy.
        var (rise, turn) = (MathF.Sin(angle), MathF.Sin(angle - 0.9f));
        Transform.Position = place + new Vector3(Way.X * turn, Way.Y * rise, 0);
        Transform.Angles = angles + new Vector3(0, 0, Turn * turn);
        Transform.Scale = scale * new Vector3(1 + Growth.X * rise, 1 + Growth.Y * rise, 1);
    }

    protected override void OnStart() => (place, angles, scale) = (Transform.Position, Transform.Angles, Transform.Scale);
}
