using System.Numerics;

namespace Tivane.Engine;

/// <summary>A control whose handle is moved along a track.</summary>
public abstract class TrackControl : Selectable, IDrag, IDragChooser
{
    private float shareAtPress;
    private float grip;
    private int finger;

    [FromScene]
    public Direction Direction
    {
        get;
        set
        {
            field = value;
            ShowValue();
        }
    }

    /// <summary>Moves within its parent, which is the track.</summary>
    [FromScene] public Transform? Handle { get; set; }

    /// <summary>Where the handle is, from 0 at the track's beginning to 1 at its end.</summary>
    protected abstract float Share { get; set; }

    /// <summary>How much of the track the handle covers.</summary>
    protected virtual float HandleShare => 0;

    protected virtual Transform Track => Handle?.Object.Parent?.Transform ?? Transform;

    protected override Graphic? DefaultGraphic => Handle?.Object.Get<Graphic>();

    protected int Axis => Direction is Direction.Right or Direction.Left ? 0 : 1;

    /// <summary>A press on the track moves the handle there; a press on the handle takes hold of it where it is.</summary>
    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsInteractable) return;
        // Of several fingers the one that came last has the handle.
        finger = pointer.Id;
        shareAtPress = Share;
        grip = 0;
        if (pointer.Pressed?.Object is { } pressed && Handle?.Object is { } handle && (pressed == handle || pressed.IsBelow(handle)))
            grip = CentreOf(Share) - PlaceOf(pointer);
        else Follow(pointer);
    }

    /// <summary>A press that turned out to be the beginning of something else, such as scrolling the list around, has not been meant.</summary>
    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        if (pointer.Id == finger && pointer.IsCancelled && pointer.Dragged is null && IsInteractable) Share = shareAtPress;
    }

    /// <summary>Much sooner than a list, since small movements count, but only along the track.</summary>
    public bool TakesDrag(PointerEvent pointer)
    {
        var way = pointer.Position - pointer.StartPosition;
        var forward = Vector3.TransformNormal(Axis == 0 ? Vector3.UnitX : Vector3.UnitY, Track.World);
        var direction = Vector2.Normalize(new(forward.X, forward.Y));
        var (along, across) = (MathF.Abs(Vector2.Dot(way, direction)), MathF.Abs(Vector2.Cross(way, direction)));
        return IsInteractable && along >= 1 && along > across;
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (pointer.Id == finger && IsInteractable) Follow(pointer);
    }

    protected override void OnCreate() => ShowValue();

    /// <summary>Puts the handle, and whatever else shows the value, in its place.</summary>
    protected virtual void ShowValue()
    {
        if (Handle is { } handle) Span(handle, Share * (1 - HandleShare), Share * (1 - HandleShare) + HandleShare);
    }

    /// <summary>Lets a part cover the track from one share to another.</summary>
    protected void Span(Transform part, float from, float to)
    {
        if (Direction is Direction.Left or Direction.Down) (from, to) = (1 - to, 1 - from);
        var (min, max) = (part.AnchorMin, part.AnchorMax);
        (min[Axis], max[Axis]) = (from, to);
        (part.AnchorMin, part.AnchorMax) = (min, max);
    }

    private void Follow(PointerEvent pointer)
    {
        if (HandleShare < 1) Share = Math.Clamp((PlaceOf(pointer) + grip - HandleShare / 2) / (1 - HandleShare), 0, 1);
    }

    private float CentreOf(float share) => share * (1 - HandleShare) + HandleShare / 2;

    /// <summary>The pointer's place on the track, from 0 to 1 and beyond.</summary>
    private float PlaceOf(PointerEvent pointer)
    {
        if (pointer.On(this, Track) is not { } at) return CentreOf(Share);
        var rect = Track.Rect;
        var place = Axis == 0 ? (at.X - rect.X) / rect.Width : (at.Y - rect.Y) / rect.Height;
        return Direction is Direction.Left or Direction.Down ? 1 - place : place;
    }
}
