namespace Tivane.Engine;

/// <summary>Something that shows: a <see cref="Graphic"/> in an interface, or a <see cref="Renderer"/> in the world.</summary>
public abstract class Drawable : Component
{
    /// <summary>Runs every frame while it is seen, so it must leave no garbage. One that throws is switched off.</summary>
    protected internal abstract void Draw(Painter painter);

    /// <summary>Whether it fills its object's rectangle and lets nothing through: what such a one hides altogether is not drawn.</summary>
    protected internal virtual bool IsSolid => false;
}
