using System.Numerics;

namespace Tivane.Engine;

/// <summary>Draws the open scenes, and knows what lies under a point of the screen.</summary>
public sealed class Display
{
    /// <summary>The topmost touch target under a point of the screen, or none.</summary>
    public Graphic? TargetAt(Vector2 screenPoint)
    {
        Graphic? found = null;
        foreach (var scene in Game.Scenes.Open)
            foreach (var root in scene.Roots)
                foreach (var graphic in root.GetAllBelow<Graphic>())
                    if (graphic is { TouchTarget: true, IsActive: true } && CanvasGroup.LetTouchesReach(graphic.Object) && ToLocal(graphic, screenPoint) is { } point && graphic.Contains(point)) found = graphic;
        return found;
    }

    /// <summary>A point of the screen as the object's camera sees it, from the object's pivot.</summary>
    public Vector2? ToLocal(Component component, Vector2 screenPoint)
    {
        if (component.Object.GetAbove<Canvas>()?.Camera is { } camera) return camera.OnPlaneOf(component.Transform, screenPoint);
        var point = component.Transform.ToLocal(new(screenPoint - Game.Screen.Size / 2, 0));
        return new(point.X, point.Y);
    }

    /// <summary>Where a point of an object is seen on the screen.</summary>
    public Vector2 ToScreen(Transform transform, Vector2 point)
    {
        var place = transform.ToWorld(new(point, 0));
        return transform.Object.GetAbove<Canvas>()?.Camera is { } camera ? camera.ToScreen(place) : new Vector2(place.X, place.Y) + Game.Screen.Size / 2;
    }
}
