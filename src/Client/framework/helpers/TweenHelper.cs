using System.Numerics;

namespace Tivane;

/// <summary>Shortcuts on tweens. Each returns the tween that it gets.</summary>
public static class TweenHelper
{
    /// <summary>The tween drives the same of another object.</summary>
    public static Tween setTrans(this Tween desc, Transform transform) => desc.SetTarget(transform);

    public static Tween setRectTrans(this Tween desc, Transform rectTransform) => desc.SetTarget(rectTransform);

    public static Tween setTo(this Tween desc, float to) => desc.SetTo(new Vector3(to, 0, 0));

    public static Tween setInitTime(this Tween desc, float sec) => desc.SetDuration(sec);

    /// <summary>Brings the tween with this id to its end at once, if it still runs.</summary>
    public static void CansecAndLastUpdate(int id) => Game.Tweens.Find(id).Finish();
}
