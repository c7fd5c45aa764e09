using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// A finger or the mouse, as event handlers get it. The same object is updated throughout a touch and reused for later touches: read it during the
/// call, and store only its <see cref="Id"/>.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>Distinguishes the fingers from each other; <see cref="Input.Mouse"/> for the mouse.</summary>
    public int Id { get; internal set; }

    /// <summary>In screen units from the lower left corner of the screen.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Where the press began, in screen units.</summary>
    public Vector2 StartPosition { get; internal set; }

    /// <summary>Movement since the previous event of this pointer, in screen units.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>When the event happened (not when it is handled), on the scale of <see cref="Engine.Time.RealMoment"/>.</summary>
    public double Time { get; internal set; }

    /// <summary>When the press began, on the scale of <see cref="Engine.Time.RealMoment"/>.</summary>
    public double StartTime { get; internal set; }

    /// <summary>Whether the finger or the mouse button is down. False while a mouse only moves.</summary>
    public bool IsHeld { get; internal set; }

    /// <summary>The graphic on which the press began.</summary>
    public Graphic? Pressed { get; internal set; }

    /// <summary>The graphic under the pointer now.</summary>
    public Graphic? Over { get; internal set; }

    /// <summary>The object that the pointer is dragging; null until its movement counts as a drag.</summary>
    public SceneObject? Dragged { get; internal set; }

    /// <summary>
    /// Whether a press has ended without effect, because a drag or the system has taken over the pointer. Set for <see cref="IPointerUp"/>.
    /// </summary>
    public bool IsCancelled { get; internal set; }

    /// <summary>How far the mouse wheel was turned, in notches; up and right are positive.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>Returns the pointer's position relative to a component's pivot; null if the component is seen exactly from the side.</summary>
    public Vector2? PositionOn(Component component) => Game.Display.ToLocal(component, Position);

    /// <summary>Returns the pointer's position on the plane of a component, but relative to the pivot of another object on the same canvas.</summary>
    public Vector2? PositionOn(Component component, Transform seenFrom)
    {
        if (PositionOn(component) is not { } point) return null;
        var local = seenFrom.ToLocal(component.Transform.ToWorld(new(point, 0)));
        return new(local.X, local.Y);
    }

    /// <summary>
    /// The objects whose components are notified when the pointer leaves them, when the press ends, and when it was a click. Null for none.
    /// </summary>
    internal SceneObject? HoverHandler { get; set; }
    internal SceneObject? UpHandler { get; set; }
    internal SceneObject? ClickHandler { get; set; }
    internal int DownFrame { get; set; }
    internal int UpFrame { get; set; }

    /// <summary>The last frame in which an event of this pointer was postponed to the next frame.</summary>
    internal int WaitFrame { get; set; }

    /// <summary>
    /// Drops references to destroyed objects. A reference to a single button would keep its whole screen, with all textures, in memory.
    /// </summary>
    internal void Forget()
    {
        if (!Pressed.Exists()) Pressed = null;
        if (!Over.Exists()) Over = null;
        if (!Dragged.Exists()) Dragged = null;
        if (!HoverHandler.Exists()) HoverHandler = null;
        if (!UpHandler.Exists()) UpHandler = null;
        if (!ClickHandler.Exists()) ClickHandler = null;
    }
}
