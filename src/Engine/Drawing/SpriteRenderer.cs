using System.Numerics;

namespace Tivane.Engine;

/// <summary>Draws a sprite at its own size in the world: a part of a figure, or a note of a song.</summary>
public sealed class SpriteRenderer : Renderer
{
    private Patch patch;
    private bool isPatchStale;

    [FromScene] public Sprite? Sprite { get; set => Set(ref field, value); }

    /// <summary>The point of the sprite that lies on the object's position, as a share of its size. Null uses the sprite's own pivot.</summary>
    [FromScene] public Vector2? Pivot { get; set => Set(ref field, value); }

    /// <summary>Whether the sprite is mirrored horizontally at its pivot.</summary>
    [FromScene] public bool FlipX { get; set => Set(ref field, value); }

    [FromScene] public bool FlipY { get; set => Set(ref field, value); }

    protected internal override void Draw(Painter painter)
    {
        if (Sprite is not { } sprite) return;
        if (isPatchStale) Measure(sprite);
        painter.Draw(patch, sprite.Texture, painter.Shade(Color), Material);
    }

    private void Set<T>(ref T field, T value)
    {
        field = value;
        isPatchStale = true;
    }

    private void Measure(Sprite sprite)
    {
        isPatchStale = false;
        var pivot = Pivot ?? sprite.Pivot;
        var ((x, y, width, height), from, to) = sprite.Over(new(-pivot.X * sprite.Size.X, -pivot.Y * sprite.Size.Y, sprite.Size.X, sprite.Size.Y));
        if (FlipX) (x, from.X, to.X) = (-x - width, to.X, from.X);
        if (FlipY) (y, from.Y, to.Y) = (-y - height, to.Y, from.Y);
        patch = new(new(x, y, width, height), from, to);
    }
}
