using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Draws a free shape in the world, such as a line that gets narrower in the distance. Without corners it draws its object's rectangle.
/// </summary>
public sealed class MeshRenderer : Renderer
{
    /// <summary>The picture that covers the shape; null draws a plain colour.</summary>
    [FromScene] public Sprite? Sprite { get; set; }

    /// <summary>The corners of the shape's quads, four for each, in order around it. A triangle is a quad that repeats its last corner.</summary>
    public List<MeshCorner> Corners { get; } = [];

    protected internal override void Draw(Painter painter)
    {
        var color = painter.Shade(Color);
        if (Corners.Count == 0)
        {
            var place = Transform.Rect;
            painter.Draw(Sprite?.Over(place) ?? new(place, Vector2.Zero, Vector2.One), Sprite?.Texture, color, Material);
            return;
        }
        var (uvFrom, uvSize) = Sprite is { } sprite
            ? (new Vector2(sprite.UvMin.X, sprite.UvMax.Y), new Vector2(sprite.UvMax.X - sprite.UvMin.X, sprite.UvMin.Y - sprite.UvMax.Y)) : default;
        for (var i = 0; i + 3 < Corners.Count; i += 4)
        {
            var quad = painter.Batch.Quads(Sprite?.Texture, 1, Material);
            for (var corner = 0; corner < 4; corner++)
            {
                var from = Corners[i + corner];
                quad[corner] = new()
                {
                    Position = Vector4.Transform(new Vector4(from.Place, 1), painter.ToClip),
                    Uv = uvFrom + from.Uv * uvSize,
                    Color = painter.Shade(Color * from.Color),
                };
            }
        }
    }
}
