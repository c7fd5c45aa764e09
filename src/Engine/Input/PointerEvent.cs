using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// A finger or the mouse, as those see it that handle its events. One object serves a whole touch and later ones too: read it during the
/// call, and keep the <see cref="Id"/> rather than the object.
/// </summary>
public sealed class PointerEvent
{
    /// <summary>Tells the fingers apart; <see cref="Input.Mouse"/> for the mouse.</summary>
    public int Id { get; internal set; }

    /// <summary>Where it is, in units from the screen's lower left corner.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Where it went down.</summary>
    public Vector2 StartPosition { get; internal set; }

    /// <summary>The way since its event before.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>When the event happened, not when it is handled; compare <see cref="Engine.Time.RealMoment"/>.</summary>
    public double Time { get; internal set; }

    /// <summary>When it went down.</summary>
    public double StartTime { get; internal set; }

    /// <summary>False for a mouse that only moves.</summary>
    public bool IsHeld { get; internal set; }

    /// <summary>What it went down on.</summary>
    public Graphic? Pressed { get; internal set; }

    /// <summary>What lies under it now.</summary>
    public Graphic? Over { get; internal set; }

    /// <summary>The object that its movements drag, once they have become a drag.</summary>
    public SceneObject? Dragged { get; internal set; }

    /// <summary>For a pointer that goes up: the press has come to nothing, because a drag took it over or the system did.</summary>
    public bool IsCancelled { get; internal set; }

    /// <summary>How far the wheel was turned, in notches; up and right count positive.</summary>
    public Vector2 Wheel { get; internal set; }

    /// <summary>Its place as seen from a component's pivot; none when that lies edge-on to its camera.</summary>
    public Vector2? On(Component component) => Game.Display.ToLocal(component, Position);

    /// <summary>The same place as seen from another object of that component's canvas.</summary>
    public Vector2? On(Component component, Transform seenFrom)
    {
        if (On(component) is not { } point) return null;
        var local = seenFrom.ToLocal(component.Transform.ToWorld(new(point, 0)));
        return new(local.X, local.Y);
    }

    internal SceneObject? HoverHandler { get; set; }
    internal SceneObject? UpHandler { get; set; }
    internal SceneObject? ClickHandler { get; set; }
    internal int DownFrame { get; set; }
    internal int UpFrame { get; set; }

    /// <summary>The frame in which one of its events was put off to the next.</summary>
    internal int WaitFrame { get; set; }

    /// <summary>Lets go of what is destroyed: one button would keep its whole screen with all textures.</summary>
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
