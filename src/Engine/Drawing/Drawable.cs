namespace Tivane.Engine;

/// <summary>Base of components that draw something: a <see cref="Graphic"/> on a canvas, or a <see cref="Renderer"/> in the world.</summary>
public abstract class Drawable : Component
{
    /// <summary>
    /// Called in every frame in which the component is drawn, so it must not allocate memory. If it throws, the component is disabled.
    /// </summary>
    protected internal abstract void Draw(Painter painter);

    /// <summary>
    /// Whether the component covers its object's whole rectangle with opaque pixels. If that rectangle fills the view, nothing behind it is drawn.
    /// </summary>
    protected internal virtual bool IsSolid => false;
}
