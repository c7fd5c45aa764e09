using System.Numerics;

namespace Tivane;

/// <summary>Lets a camera sway gently about a point, and turn with a finger that drags.</summary>
public sealed class StageCamera : Component, IUpdate, IDrag, IEndDrag
{
    /// <summary>Degrees for each unit of a drag, and the farthest turn.</summary>
    private const float Pull = 0.035f, Farthest = 9;

    private const float SwayAcross = 1.6f, SwayUp = 0.5f, SwaySeconds = 9;

    /// <summary>What the camera hangs on.</summary>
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
