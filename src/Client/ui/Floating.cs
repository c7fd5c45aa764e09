using System.Numerics;

namespace Tivane;

/// <summary>Moves an object gently about its place, like breath or something afloat.</summary>
public sealed class Floating : Component, IUpdate
{
    private Vector3 place;
    private Vector3 angles;
    private Vector3 scale;

    /// <summary>How far it goes to either side.</summary>
    [FromScene] public Vector2 Way { get; set; }

    /// <summary>How far it turns to either side, in degrees.</summary>
    [FromScene] public float Turn { get; set; }

    /// <summary>The share by which it grows and shrinks.</summary>
    [FromScene] public Vector2 Growth { get; set; }

    [FromScene] public float Seconds { get; set; } = 4;

    /// <summary>How much of its round has passed at the beginning, so that neighbours don't move as one.</summary>
    [FromScene] public float Phase { get; set; }

    public void Update()
    {
        var angle = (float)(Game.Time.Now / Seconds + Phase) * MathF.Tau;
        // Turning lags behind rising, as things do that have weight.
        var (rise, turn) = (MathF.Sin(angle), MathF.Sin(angle - 0.9f));
        Transform.Position = place + new Vector3(Way.X * turn, Way.Y * rise, 0);
        Transform.Angles = angles + new Vector3(0, 0, Turn * turn);
        Transform.Scale = scale * new Vector3(1 + Growth.X * rise, 1 + Growth.Y * rise, 1);
    }

    protected override void OnStart() => (place, angles, scale) = (Transform.Position, Transform.Angles, Transform.Scale);
}
