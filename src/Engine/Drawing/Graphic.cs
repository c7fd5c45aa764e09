using System.Numerics;

namespace Tivane.Engine;

/// <summary>Something drawn inside its object's rectangle, on the canvas above it: a picture, a text. Where it is a touch target it catches touches.</summary>
public abstract class Graphic : Drawable
{
    /// <summary>Multiplies what is drawn.</summary>
    [FromScene] public virtual Color Color { get; set; } = Color.White;

    /// <summary>Multiplies it once more: controls show their state with it, and leave <see cref="Color"/> to scenes and animations.</summary>
    public virtual Color Tint { get; set; } = Color.White;

    /// <summary>Whether touches stop here rather than reach what lies behind.</summary>
    [FromScene] public bool TouchTarget { get; set; } = true;

    /// <summary>Whether a point, seen from the pivot, belongs to it.</summary>
    public virtual bool Contains(Vector2 point) => Transform.Rect.Contains(point);
}
