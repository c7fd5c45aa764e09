using System.Numerics;

namespace Tivane.Tests.Drawing;

/// <summary>Mipmaps are read only where they are visible, because they slow down drawing without a graphics card.</summary>
public sealed class MipmapTests
{
    private static readonly Vector2 view = new(1280, 720);
    private static readonly Texture picture = new(200, 100) { MipmapCount = Texture.LoadedMipmapCount };

    [Theory]
    [InlineData(1, 1, 0, false)]
    [InlineData(0.5f, 0.5f, 0, false)]
    [InlineData(0.5f, 0.5f, 30, false)]
    [InlineData(-0.5f, 0.5f, 90, false)]
    [InlineData(0.45f, 0.45f, 0, true)]
    [InlineData(0.45f, 0.45f, 30, true)]
    [InlineData(-0.45f, 0.45f, 90, true)]
    [InlineData(0.45f, 2, 0, true)]
    [InlineData(2, 0.45f, 0, true)]
    // Nothing is visible of a picture without a width.
    [InlineData(0, 1, 0, false)]
    public void A_picture_needs_mipmaps_below_half_its_size(float scaleX, float scaleY, float degrees, bool areNeeded) =>
        Assert.Equal(areNeeded, Mipmaps.AreNeeded(picture, Quad(scaleX, scaleY, degrees), view));

    [Fact]
    public void All_quads_of_a_draw_call_get_mipmaps_if_one_of_them_is_small_or_in_perspective()
    {
        var (large, small, leaning) = (Quad(1, 1), Quad(0.3f, 0.3f), Quad(1, 1));
        leaning[2].Position *= 3;
        leaning[3].Position *= 3;
        Assert.False(Mipmaps.AreNeeded(picture, [.. large, .. large], view));
        Assert.True(Mipmaps.AreNeeded(picture, [.. large, .. small], view));
        Assert.True(Mipmaps.AreNeeded(picture, [.. large, .. leaning], view));
        Assert.False(Mipmaps.AreNeeded(new(200, 100), small, view));
    }

    /// <summary>Returns the corners of the whole picture, scaled and then rotated around the middle of the view.</summary>
    private static Vertex[] Quad(float scaleX, float scaleY, float degrees = 0)
    {
        var place = Matrix3x2.CreateScale(scaleX, scaleY) * Matrix3x2.CreateRotation(degrees * MathF.PI / 180);
        return [Corner(0, 1), Corner(1, 1), Corner(1, 0), Corner(0, 0)];

        Vertex Corner(float u, float v)
        {
            var at = Vector2.Transform(new((u - 0.5f) * picture.Width, (0.5f - v) * picture.Height), place) * 2 / view;
            return new() { Position = new(at, 0, 1), Uv = new(u, v) };
        }
    }
}
