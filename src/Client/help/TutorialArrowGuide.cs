using System.Numerics;

namespace Tivane;

/// <summary>
/// Shows the player what to touch: a frame around a control, with an arrow that points to it. It follows the control when that moves.
/// </summary>
[UpdateOrder(100)] // Updates after the other components, because they may still move the control in this frame.
public sealed class TutorialArrowGuide : Component, ILateUpdate
{
    /// <summary>How much larger than the target the frame is.</summary>
    [FromScene] private Vector2 lusterAddSize;
    [FromScene] private Transform arrow = null!;
    [FromScene] private ArrowPosition[] arrowPositions = [];
    private Transform? followTransform;

    /// <summary>The side of the target on which the arrow lies.</summary>
    public enum DirectionType
    {
        Left = 0,
        Right = 1,
        Up = 2,
        Down = 3,
    }

    public void Setup(Transform target, DirectionType type)
    {
        followTransform = target;
        if (Array.Find(arrowPositions, position => position.Type == type)?.Transform is { } place) arrow.Object.SetParent(place.Object);
        LateUpdate();
    }

    public void LateUpdate()
    {
        if (followTransform is not { Object.IsDestroyed: false } target) return;
        // Takes the centre of the target's rectangle, because the target's own position is that of its pivot, which can be anywhere.
        Transform.WorldPosition = target.ToWorld(new((target.Rect.Min + target.Rect.Max) / 2, 0));
        Transform.Size = target.Size + lusterAddSize;
    }

    public sealed class ArrowPosition
    {
        public Transform? Transform;
        public DirectionType Type;
    }
}
