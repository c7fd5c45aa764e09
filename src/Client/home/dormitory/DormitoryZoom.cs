using System.Numerics;

namespace Tivane;

/// <summary>Moves an object and lets it grow or shrink on the way. Its newest way counts.</summary>
internal sealed class DormitoryZoom(Transform moved)
{
    private Tween place, size;

    /// <returns>Can be waited for.</returns>
    public Tween Go(Vector3 target, float scale, float seconds)
    {
        place.Cancel();
        size.Cancel();
        place = Game.Tweens.Create().MoveLocal(moved, target, seconds).SetTarget(moved).SetEase(EaseType.easeOutCubic);
        return size = Game.Tweens.Create().Scale(moved, new(scale, scale, 1), seconds).SetTarget(moved).SetEase(EaseType.easeOutCubic);
    }
}
