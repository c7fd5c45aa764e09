using System.Numerics;

namespace Tivane.Engine;

/// <summary>Base of pictures and texts: drawn inside their object's rectangle on a canvas, and able to take touches.</summary>
public abstract class Graphic : Drawable
{
    /// <summary>Multiplies the colours of the picture or text.</summary>
    [FromScene] public virtual Color Color { get; set; } = Color.White;

    /// <summary>
    /// Multiplies the colours once more. Controls show their state with it, so that <see cref="Color"/> stays free for scenes and animations.
    /// </summary>
    public virtual Color Tint { get; set; } = Color.White;

    /// <summary>Whether touches on the graphic end here instead of reaching the objects behind it.</summary>
    [FromScene] public bool TouchTarget { get; set; } = true;

    /// <summary>Whether a point belongs to the graphic. The point is relative to the object's pivot.</summary>
    public virtual bool Contains(Vector2 point) => Transform.Rect.Contains(point);
}
