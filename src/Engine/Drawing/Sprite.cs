using System.Numerics;

namespace Tivane.Engine;

/// <summary>A part of a texture with the size that it normally has on the screen.</summary>
public sealed class Sprite : Asset
{
    public required Texture Texture { get; init; }

    /// <summary>
    /// Upper left corner of the sprite in the texture, with coordinates from 0 to 1. <see cref="UvMax"/> is the lower right corner.
    /// </summary>
    public required Vector2 UvMin { get; init; }
    public required Vector2 UvMax { get; init; }

    /// <summary>
    /// Normal size on the screen (which is 1280 units wide), including transparent margins that were cut off to save texture space.
    /// </summary>
    public required Vector2 Size { get; init; }

    /// <summary>
    /// Widths of the transparent margins that were cut off: left, bottom, right, top. Negative where the picture, such as a shadow, reaches beyond
    /// <see cref="Size"/>.
    /// </summary>
    public Vector4 Trim { get; init; }

    /// <summary>
    /// Widths of the borders that keep their size when the picture is stretched: left, bottom, right, top, measured from the edges of the full size.
    /// </summary>
    public Vector4 Border { get; init; }

    /// <summary>
    /// For a <see cref="SpriteRenderer"/>: the point that lies on the object's position, as a share of the size from the lower left corner.
    /// </summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    /// <summary>Makes a sprite from a whole texture. One pixel is one unit long.</summary>
    public static Sprite Of(Texture texture) => new()
    {
        Path = texture.Path, Texture = texture, UvMin = Vector2.Zero, UvMax = Vector2.One, Size = new(texture.Width, texture.Height),
    };

    /// <summary>
    /// Returns a patch that shows the sprite stretched over a rectangle. The patch doesn't cover the transparent margins that were cut off.
    /// </summary>
    internal Patch Over(Rect place)
    {
        if (Trim != Vector4.Zero)
        {
            var (scaleX, scaleY) = (place.Width / Size.X, place.Height / Size.Y);
            place = new(place.X + Trim.X * scaleX, place.Y + Trim.Y * scaleY, place.Width - (Trim.X + Trim.Z) * scaleX,
                place.Height - (Trim.Y + Trim.W) * scaleY);
        }
        return new(place, new(UvMin.X, UvMax.Y), new(UvMax.X, UvMin.Y));
    }
}
