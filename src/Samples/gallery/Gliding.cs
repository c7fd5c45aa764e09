using System.Numerics;

namespace Tivane;

/// <summary>What is seen of a member of a <see cref="GlidingGroup"/>: it follows when the member has got another place.</summary>
public sealed class Gliding : Component
{
    private const float GlideSeconds = 0.35f, AppearSeconds = 0.3f;

    private Tween movement;
    private Tween growth;

    /// <summary>Comes to its own place from one in the world.</summary>
    public void From(Vector3 place)
    {
        movement.Cancel();
        movement = Game.Tweens.Create().Move(Transform, Vector3.Zero, GlideSeconds).SetFrom(Object.Parent!.Transform.ToLocal(place))
            .SetEase(EaseType.easeOutCubic).UpdateNow();
    }

    /// <summary>Pops up where it is.</summary>
    public void Appear()
    {
        growth.Cancel();
        growth = Game.Tweens.Create().Scale(Transform, Vector3.One, AppearSeconds).SetFrom(new Vector3(0.6f)).SetEase(EaseType.easeOutBack).UpdateNow();
    }
}
