using System.Numerics;

namespace Tivane.Tests.Controls;

/// <summary>
/// Base class for tests of controls: adds invisible touch targets and simulates touches and keys. Positions are relative to the screen's centre.
/// </summary>
public abstract class ControlTest : GameTest
{
    protected static Pane AddPane(SceneObject parent, string name, float x = 0, float y = 0, float width = 100, float height = 100)
    {
        var item = new SceneObject(name, parent, active: false);
        (item.Transform.Position, item.Transform.Size) = (new(x, y, 0), new(width, height));
        var pane = item.Add<Pane>();
        item.Active = true;
        return pane;
    }

    protected Pane AddPane(string name, float x = 0, float y = 0, float width = 100, float height = 100)
    {
        var root = Scene.Find("Root") ?? new SceneObject("Root", Scene);
        return AddPane(root, name, x, y, width, height);
    }

    protected void Touch(TouchPhase phase, float x, float y, int pointer = 0, double? time = null) =>
        Loop.Input.Touch(pointer, phase, new Vector2(x, y) + Loop.Screen.Size / 2, time);

    /// <summary>Touches and lifts within a single frame.</summary>
    protected void Tap(float x, float y, int pointer = 0)
    {
        Touch(TouchPhase.Down, x, y, pointer);
        Touch(TouchPhase.Up, x, y, pointer);
        Frames(2);
    }

    /// <summary>Touches the screen, moves the finger evenly over the given number of frames, and keeps it down.</summary>
    protected void Drag(Vector2 from, Vector2 to, int frames = 6, int pointer = 0)
    {
        Touch(TouchPhase.Down, from.X, from.Y, pointer);
        Frames();
        for (var i = 1; i <= frames; i++)
        {
            var at = Vector2.Lerp(from, to, (float)i / frames);
            Touch(TouchPhase.Move, at.X, at.Y, pointer);
            Frames();
        }
    }

    protected void Press(params KeyCode[] keys)
    {
        foreach (var key in keys)
        {
            Loop.Input.KeyDown(new(key));
            Loop.Input.KeyUp(key);
            Frames(2);
        }
    }

    /// <summary>A touch target that draws nothing.</summary>
    protected sealed class Pane : Graphic
    {
        protected internal override void Draw(Painter painter) { }
    }
}
