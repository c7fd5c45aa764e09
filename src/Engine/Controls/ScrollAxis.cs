namespace Tivane.Engine;

/// <summary>
/// One axis of a scroll view: 0 is horizontal, from left to right; 1 is vertical, from bottom to top. Places are positions of the content's pivot
/// relative to the view's pivot.
/// </summary>
internal sealed class ScrollAxis(ScrollView scroll, int axis)
{
    /// <summary>Units that one notch of the mouse wheel scrolls.</summary>
    private const float WheelStep = 80;

    /// <summary>How fast the content follows the mouse wheel, per second: it covers most of a notch's distance within a tenth of a second.</summary>
    private const float WheelRate = 20;

    /// <summary>Units by which the content still has to move to follow the mouse wheel.</summary>
    private float wheelDistance;

    /// <summary>Distance from the finger to the content's place, which stays the same during a drag.</summary>
    private float dragOffset;

    public float Velocity { get; private set; }

    public bool IsOn => axis == 0 ? scroll.Horizontal : scroll.Vertical;

    public bool CanMove => IsOn && (scroll.Movement == ScrollMovement.Unrestricted || ContentLength > ViewLength + 0.5f);

    /// <summary>Fraction of the content's length that is visible; more than 1 if the content is shorter than the view.</summary>
    public float VisibleShare => ViewLength / MathF.Max(1, ContentLength);

    /// <summary>
    /// Scroll position from 0 (left or lower end) to 1. If the content is too short to scroll, 0 for a horizontal axis and 1 for a vertical one (the
    /// top).
    /// </summary>
    public float Share
    {
        get
        {
            var (min, max) = Ends;
            return max > min ? (max - Place) / (max - min) : axis;
        }
        set
        {
            var (min, max) = Ends;
            Place = max - value * (max - min);
            Glide(0);
        }
    }

    private float ViewLength => MathF.Max(1, scroll.View.Size[axis]);

    private float ContentLength => scroll.Content.Size[axis] * (axis == 0 ? scroll.Content.Scale.X : scroll.Content.Scale.Y);

    private float Place
    {
        get => scroll.Content.LocalPosition[axis];
        set
        {
            var place = scroll.Content.LocalPosition;
            place[axis] = value;
            scroll.Content.LocalPosition = place;
        }
    }

    /// <summary>
    /// The smallest and largest place to which the content can be scrolled. At each of them, an edge of the content meets the same edge of the view.
    /// </summary>
    private (float Min, float Max) Ends
    {
        get
        {
            var (view, pivot) = (scroll.View.Rect, scroll.Content.Pivot[axis]);
            var (from, to) = (view.Min[axis], view.Max[axis]);
            // Content that is too short to scroll has only one place, which depends on its pivot.
            if (ContentLength <= to - from) return (from + pivot * (to - from), from + pivot * (to - from));
            return (to - (1 - pivot) * ContentLength, from + pivot * ContentLength);
        }
    }

    /// <summary>Lets the content glide at this speed, in units a second. 0 stops it.</summary>
    public void Glide(float velocity) => (Velocity, wheelDistance) = (velocity, 0);

    /// <summary>Scrolls by notches of the mouse wheel. Positive ones are up or to the right.</summary>
    public void Turn(float notches)
    {
        Velocity = 0;
        wheelDistance -= notches * WheelStep;
    }

    public void BeginDrag(float pointer)
    {
        Glide(0);
        var (place, end) = (Place, Clamp(Place));
        // A finger may catch the content while it springs back from beyond its end. To keep it from jumping, computes how far a finger would have
        // pulled it.
        if (scroll.Movement == ScrollMovement.Elastic) place = end + ScrollMotion.Unpull(place - end, ViewLength);
        dragOffset = place - pointer;
    }

    public void Drag(float pointer)
    {
        if (!CanMove) return;
        var wanted = pointer + dragOffset;
        var end = Clamp(wanted);
        Place = scroll.Movement switch
        {
            ScrollMovement.Unrestricted => wanted,
            ScrollMovement.Clamped => end,
            _ => end + ScrollMotion.Pull(wanted - end, ViewLength),
        };
    }

    /// <summary>Moves the content while no finger holds it: follows the mouse wheel, glides on, or springs back from beyond an end.</summary>
    public void Update(float seconds)
    {
        if (!IsOn) return;
        var (min, max) = scroll.Movement == ScrollMovement.Unrestricted ? (float.NegativeInfinity, float.PositiveInfinity) : Ends;
        var (place, velocity) = (Place, Velocity);
        if (wheelDistance != 0)
        {
            var turned = MathF.Abs(wheelDistance) < 0.5f ? wheelDistance : wheelDistance * (1 - MathF.Exp(-WheelRate * seconds));
            wheelDistance -= turned;
            place = Math.Clamp(place + turned, min, max);
        }
        if (scroll.Movement == ScrollMovement.Clamped) ScrollMotion.Stop(ref place, ref velocity, min, max, seconds);
        else ScrollMotion.Spring(ref place, ref velocity, min, max, seconds);
        (Place, Velocity) = (place, velocity);
    }

    private float Clamp(float place)
    {
        var (min, max) = Ends;
        return Math.Clamp(place, min, max);
    }
}
