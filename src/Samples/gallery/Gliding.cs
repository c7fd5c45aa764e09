using System.Numerics;

namespace Tivane;

/// <summary>
/// The visible part of a member of a <see cref="GlidingGroup"/>. When the member gets a new position, this part moves there smoothly.
/// </summary>
public sealed class Gliding : Component
{
    private const float GlideSeconds = 0.35f, AppearSeconds = 0.3f;

    private Tween movement;
    private Tween growth;

    /// <summary>Moves this object from a position in the world to its own position.</summary>
    public void From(Vector3 place)
    {
        movement.Cancel();
        movement = Game.Tweens.Create().Move(Transform, Vector3.Zero, GlideSeconds).SetFrom(Object.Parent!.Transform.ToLocal(place))
            .SetEase(EaseType.easeOutCubic).UpdateNow();
    }

    /// <summary>Lets the object appear at its position, growing to its full size.</summary>
    public void Appear()
    {
        growth.Cancel();
        growth = Game.Tweens.Create().Scale(Transform, Vector3.One, AppearSeconds).SetFrom(new Vector3(0.6f)).SetEase(EaseType.easeOutBack).UpdateNow();
    }
}
