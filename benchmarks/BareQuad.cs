/*
 * Turns a sprite's trimmed rectangle into four clip-space vertices and writes them straight into
 * the batch, one quad for each call, without any scene object.
 */
using System.Numerics;

namespace Tivane.Benchmarks;

/// <summary>Draws sprites with as little code as possible, to compare the scene graph with. The screen's size is in units.</summary>
internal readonly struct BareQuad(Batch batch, Vector2 screen)
{
    /// <summary>
    /// Clip space runs from -1 to 1, so on a screen 1280 units wide x = 640 becomes 1, and places
    /// count from the centre.
    /// </summary>
    private readonly Vector2 toClip = new Vector2(2) / screen;

    public void Draw(Sprite sprite, Vector2 pivot, Vector2 place, float scale, float sine, float cosine, uint color)
    {
        var toClip = this.toClip;
        // With pivot 0.5, width 100 and trims of 10 and 20, left is -50 + 10 = -40 and right is
        // -40 + 100 - 10 - 20 = 30.
        var (left, bottom) = (-pivot.X * sprite.Size.X + sprite.Trim.X, -pivot.Y * sprite.Size.Y + sprite.Trim.Y);
        var (right, top) = (left + sprite.Size.X - sprite.Trim.X - sprite.Trim.Z, bottom + sprite.Size.Y - sprite.Trim.Y - sprite.Trim.W);
        var (along, across) = (new Vector2(cosine, sine) * scale, new Vector2(-sine, cosine) * scale);
        var quad = batch.Quads(sprite.Texture, 1);
        quad[3] = Corner(left, top, sprite.UvMin);
        quad[2] = Corner(right, top, new(sprite.UvMax.X, sprite.UvMin.Y));
        quad[1] = Corner(right, bottom, sprite.UvMax);
        quad[0] = Corner(left, bottom, new(sprite.UvMin.X, sprite.UvMax.Y));

        Vertex Corner(float x, float y, Vector2 uv) => new() { Position = new((place + along * x + across * y) * toClip, 0, 1), Uv = uv, Color = color };
    }
}
