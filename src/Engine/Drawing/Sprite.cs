using System.Numerics;

namespace Tivane.Engine;

/// <summary>A part of a texture with the size it has on the reference screen.</summary>
public sealed class Sprite : Asset
{
    public required Texture Texture { get; init; }

    /// <summary>Its place in the texture, from 0 to 1, upper left corner first.</summary>
    public required Vector2 UvMin { get; init; }
    public required Vector2 UvMax { get; init; }

    /// <summary>Size in units of the reference screen, margins that were cut away included.</summary>
    public required Vector2 Size { get; init; }

    /// <summary>
    /// What was cut away: left, bottom, right, top. The drawn part begins inside it, or outside where it is below 0: shadows reach beyond the size.
    /// </summary>
    public Vector4 Trim { get; init; }

    /// <summary>Sides that keep their size when the picture is stretched: left, bottom, right, top, counted from the edges of <see cref="Size"/>.</summary>
    public Vector4 Border { get; init; }

    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    /// <summary>The whole of a texture, one unit a pixel.</summary>
    public static Sprite Of(Texture texture) => new()
    {
        Path = texture.Path, Texture = texture, UvMin = Vector2.Zero, UvMax = Vector2.One, Size = new(texture.Width, texture.Height),
    };

    /// <summary>The whole picture stretched over a rectangle.</summary>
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
