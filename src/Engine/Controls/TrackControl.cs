using System.Numerics;

namespace Tivane.Engine;

/// <summary>Base of sliders and scrollbars: controls whose handle moves along a track.</summary>
public abstract class TrackControl : Selectable, IDrag, IDragChooser
{
    private float shareAtPress;

    /// <summary>Distance from the pointer to the handle's centre, as a fraction of the track.</summary>
    private float gripOffset;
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

    /// <summary>The part that moves inside its parent object, which is the track.</summary>
    [FromScene] public Transform? Handle { get; set; }

    /// <summary>Position of the handle, from 0 at the beginning of the track to 1 at its end.</summary>
    protected abstract float Share { get; set; }

    /// <summary>Length of the handle as a fraction of the track.</summary>
    protected virtual float HandleShare => 0;

    protected virtual Transform Track => Handle?.Object.Parent?.Transform ?? Transform;

    protected override Graphic? DefaultGraphic => Handle?.Object.Get<Graphic>();

    protected int Axis => Direction is Direction.Right or Direction.Left ? 0 : 1;

    /// <summary>A press on the track moves the handle there. A press on the handle leaves it in place until the finger moves.</summary>
    public override void OnPointerDown(PointerEvent pointer)
    {
        base.OnPointerDown(pointer);
        if (!IsInteractable) return;
        // If several fingers press the control, the last one moves the handle.
        finger = pointer.Id;
        shareAtPress = Share;
        gripOffset = 0;
        if (pointer.Pressed?.Object is { } pressed && Handle?.Object is { } handle && (pressed == handle || pressed.IsBelow(handle)))
            gripOffset = CentreOf(Share) - PlaceOf(pointer);
        else Follow(pointer);
    }

    /// <summary>
    /// Restores the value from before the press if the press was cancelled before the handle was dragged, for example because the finger scrolls the
    /// list around this control instead. A drag that is cancelled later keeps its value.
    /// </summary>
    public override void OnPointerUp(PointerEvent pointer)
    {
        base.OnPointerUp(pointer);
        if (pointer.Id == finger && pointer.IsCancelled && pointer.Dragged is null && IsInteractable) Share = shareAtPress;
    }

    /// <summary>
    /// Accepts a drag after only one unit, since small movements count, but only along the track: a list around the control must remain scrollable.
    /// </summary>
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

    /// <summary>Moves the handle, and any other part that shows the value, to the position of the current value.</summary>
    protected virtual void ShowValue()
    {
        if (Handle is { } handle) Span(handle, Share * (1 - HandleShare), Share * (1 - HandleShare) + HandleShare);
    }

    /// <summary>Stretches a part over the track between two positions, each from 0 to 1.</summary>
    protected void Span(Transform part, float from, float to)
    {
        if (Direction is Direction.Left or Direction.Down) (from, to) = (1 - to, 1 - from);
        var (min, max) = (part.AnchorMin, part.AnchorMax);
        (min[Axis], max[Axis]) = (from, to);
        (part.AnchorMin, part.AnchorMax) = (min, max);
    }

    private void Follow(PointerEvent pointer)
    {
        if (HandleShare < 1) Share = Math.Clamp((PlaceOf(pointer) + gripOffset - HandleShare / 2) / (1 - HandleShare), 0, 1);
    }

    private float CentreOf(float share) => share * (1 - HandleShare) + HandleShare / 2;

    /// <summary>
    /// Returns the pointer's position along the track: 0 at its beginning, 1 at its end, and beyond these values outside of the track.
    /// </summary>
    private float PlaceOf(PointerEvent pointer)
    {
        if (pointer.PositionOn(this, Track) is not { } at) return CentreOf(Share);
        var rect = Track.Rect;
        var place = Axis == 0 ? (at.X - rect.X) / rect.Width : (at.Y - rect.Y) / rect.Height;
        return Direction is Direction.Left or Direction.Down ? 1 - place : place;
    }
}
