using System.Numerics;

namespace Tivane;

/// <summary>
/// A list whose cells lie along a Bézier curve: the horizontal position of a cell depends on its height. A subclass calls <see
/// cref="SetBezierPosition"/> before <see cref="ScrollerBase.Initialize"/>, and <see cref="UpdateContentsPosition"/> after that and whenever the list
/// scrolls.
/// </summary>
public abstract class BezierCurveScroller : ScrollerBase
{
    /// <summary>The upper end of the curve.</summary>
    [FromScene] protected Transform startPosition = null!;

    /// <summary>The control point of the quadratic Bézier curve: the curve bends towards it.</summary>
    [FromScene] protected Transform controlPosition = null!;

    [FromScene] protected Transform endPosition = null!;

    protected Vector3 start;
    protected Vector3 controll;
    protected Vector3 end;

    protected void SetBezierPosition() => (start, controll, end) = (startPosition.WorldPosition, controlPosition.WorldPosition, endPosition.WorldPosition);

    protected void UpdateContentsPosition()
    {
        foreach (var cell in defaultContentList)
        {
            var place = cell.WorldPosition;
            // Only if the curve's start lies below its end: cells between the two keep their horizontal position.
            if (start.Y <= place.Y && place.Y <= end.Y) continue;
            var share = Math.Clamp((place.Y - start.Y) / (end.Y - start.Y), 0, 1);
            cell.WorldPosition = place with { X = MathHelper.GetBezier(start.X, controll.X, end.X, share) };
        }
    }
}
