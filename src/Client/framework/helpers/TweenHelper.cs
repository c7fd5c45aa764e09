using System.Numerics;

namespace Tivane;

/// <summary>Short forms of tween methods. Each returns the tween that it is called on, so that calls can be chained.</summary>
public static class TweenHelper
{
    /// <summary>Applies the tween to another object, where it changes the same property, such as the position or the alpha.</summary>
    public static Tween setTrans(this Tween desc, Transform transform) => desc.SetTarget(transform);

    public static Tween setRectTrans(this Tween desc, Transform rectTransform) => desc.SetTarget(rectTransform);

    public static Tween setTo(this Tween desc, float to) => desc.SetTo(new Vector3(to, 0, 0));

    public static Tween setInitTime(this Tween desc, float sec) => desc.SetDuration(sec);

    /// <summary>Moves the tween with this id to its end at once, if it is still running.</summary>
    public static void CansecAndLastUpdate(int id) => Game.Tweens.Find(id).Finish();
}
