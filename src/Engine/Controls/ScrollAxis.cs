namespace Tivane.Engine;

/// <summary>
/// One of the two directions of a scroll view: 0 from left to right, 1 from bottom to top. A place is where the content's pivot lies, seen from the view's.
/// </summary>
internal sealed class ScrollAxis(ScrollView scroll, int axis)
{
    private const float WheelStep = 80;

    /// <summary>A notch of the wheel is spread over about a tenth of a second.</summary>
    private const float WheelHaste = 20;

    private float wheelWay;
    private float dragOffset;

    public float Velocity { get; private set; }

    public bool IsOn => axis == 0 ? scroll.Horizontal : scroll.Vertical;

    public bool CanMove => IsOn && (scroll.Movement == ScrollMovement.Unrestricted || ContentLength > ViewLength + 0.5f);

    /// <summary>How much of the content is visible.</summary>
    public float VisibleShare => ViewLength / MathF.Max(1, ContentLength);

    /// <summary>From 0 at the left or lower end to 1. What is too short to move is at its beginning: at the left, or at the top.</summary>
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

    /// <summary>The places in which the content's last or first side lies at that of the view.</summary>
    private (float Min, float Max) Ends
    {
        get
        {
            var (view, pivot) = (scroll.View.Rect, scroll.Content.Pivot[axis]);
            var (from, to) = (view.Min[axis], view.Max[axis]);
            // What is too short to move lies where its pivot says.
            if (ContentLength <= to - from) return (from + pivot * (to - from), from + pivot * (to - from));
            return (to - (1 - pivot) * ContentLength, from + pivot * ContentLength);
        }
    }

    public void Glide(float velocity) => (Velocity, wheelWay) = (velocity, 0);

    public void Turn(float notches)
    {
        Velocity = 0;
        wheelWay -= notches * WheelStep;
    }

    public void BeginDrag(float pointer)
    {
        Glide(0);
        var (place, end) = (Place, Clamp(Place));
        // Caught on its way back from beyond its end, the content stays under the finger.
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

    /// <summary>Glides, springs back and follows the wheel.</summary>
    public void MoveOn(float seconds)
    {
        if (!IsOn) return;
        var (min, max) = scroll.Movement == ScrollMovement.Unrestricted ? (float.NegativeInfinity, float.PositiveInfinity) : Ends;
        var (place, velocity) = (Place, Velocity);
        if (wheelWay != 0)
        {
            var turned = MathF.Abs(wheelWay) < 0.5f ? wheelWay : wheelWay * (1 - MathF.Exp(-WheelHaste * seconds));
            wheelWay -= turned;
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
