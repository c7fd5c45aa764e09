using System.Numerics;

namespace Tivane;

/// <summary>Moves a camera gently around a point. When the player drags, the camera turns with the finger.</summary>
public sealed class StageCamera : Component, IUpdate, IDrag, IEndDrag
{
    /// <summary>Degrees per unit of a drag, and the largest angle to either side.</summary>
    private const float Pull = 0.035f, Farthest = 9;

    private const float SwayAcross = 1.6f, SwayUp = 0.5f, SwaySeconds = 9;

    /// <summary>Parent of the camera. The camera moves around it when it turns.</summary>
    [FromScene] private Transform? turned;

    private Vector2 pull;
    private Vector2 turn;
    private bool isHeld;

    public void OnDrag(PointerEvent pointer)
    {
        isHeld = true;
        pull = Vector2.Clamp(pull + pointer.Delta * Pull, new(-Farthest, -Farthest / 3), new(Farthest, Farthest / 3));
    }

    public void OnEndDrag(PointerEvent pointer) => isHeld = false;

    public void Update()
    {
        var seconds = Game.Time.Delta;
        if (!isHeld) pull *= MathF.Exp(-seconds * 0.9f);
        turn = Vector2.Lerp(turn, pull, 1 - MathF.Exp(-seconds * 9));
        var (sine, cosine) = MathF.SinCos((float)(Game.Time.Now % SwaySeconds) / SwaySeconds * MathF.Tau);
        turned!.Angles = new(cosine * SwayUp + turn.Y, sine * SwayAcross - turn.X, 0);
    }

    protected override void OnDisable() => isHeld = false;
}
