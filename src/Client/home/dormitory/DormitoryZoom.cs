using System.Numerics;

namespace Tivane;

/// <summary>Moves and scales an object at the same time. A new call replaces an animation that is still in progress.</summary>
internal sealed class DormitoryZoom(Transform moved)
{
    private Tween place, size;

    /// <returns>The tween that scales the object, to wait for the end of the animation.</returns>
    public Tween Go(Vector3 target, float scale, float seconds)
    {
        place.Cancel();
        size.Cancel();
        place = Game.Tweens.Create().MoveLocal(moved, target, seconds).SetTarget(moved).SetEase(EaseType.easeOutCubic);
        return size = Game.Tweens.Create().Scale(moved, new(scale, scale, 1), seconds).SetTarget(moved).SetEase(EaseType.easeOutCubic);
    }
}
