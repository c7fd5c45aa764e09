using System.Numerics;

namespace Tivane;

/// <summary>A frame around something that the player is to touch, with an arrow that points there. It follows wherever that goes.</summary>
[UpdateOrder(100)]
public sealed class TutorialArrowGuide : Component, ILateUpdate
{
    /// <summary>Added to the target's size.</summary>
    [FromScene] private Vector2 lusterAddSize;
    [FromScene] private Transform arrow = null!;
    [FromScene] private ArrowPosition[] arrowPositions = [];
    private Transform? followTransform;

    /// <summary>The side of the target where the arrow is.</summary>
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
        // Targets are placed by any of their corners, the frame by its middle.
        Transform.WorldPosition = target.ToWorld(new((target.Rect.Min + target.Rect.Max) / 2, 0));
        Transform.Size = target.Size + lusterAddSize;
    }

    public sealed class ArrowPosition
    {
        public Transform? Transform;
        public DirectionType Type;
    }
}
