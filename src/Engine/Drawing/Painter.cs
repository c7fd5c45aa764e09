using System.Numerics;

namespace Tivane.Engine;

/// <summary>Draws pictures for <see cref="Drawable.Draw"/>, at the position and with the alpha of the object that is being drawn.</summary>
public sealed class Painter
{
    /// <summary>
    /// Bit mask that sets a colour's alpha to 0. Colours are premultiplied, so the picture is then added to the background instead of covering it.
    /// </summary>
    internal const uint WithoutAlpha = 0x00FFFFFF;

    private PixelArea area;
    private Matrix4x4 sceneToClip;
    private Matrix4x4 toClip;
    private bool isShape;

    internal Painter(Batch batch) => Batch = batch;

    /// <summary>Gives direct access to the quads, for components that compute the corners themselves. These must be in clip space.</summary>
    public Batch Batch { get; }

    /// <summary>Transforms points of the object that is being drawn to clip space.</summary>
    public ref readonly Matrix4x4 ToClip => ref toClip;

    /// <summary>Product of the alphas of all canvas groups above the object that is being drawn.</summary>
    public float Alpha { get; internal set; } = 1;

    /// <summary>
    /// Converts a colour to the premultiplied form that vertices have, faded by <see cref="Alpha"/>. The shape of a mask is always white.
    /// </summary>
    public uint Shade(Color color) => isShape ? uint.MaxValue : color.WithAlpha(color.A * Alpha).Premultiplied();

    public void Draw(in Patch patch, Texture? texture, uint shade, Material? material = null) =>
        Draw(patch, toClip.W, toClip.X, toClip.Y, texture, shade, material);

    /// <summary>Draws a patch and smooths its edges if it is rotated.</summary>
    /// <param name="edges">The sides at which the picture ends. Other sides, where it continues in the next patch, are not smoothed.</param>
    internal void Draw(in Patch patch, Texture? texture, uint shade, Material? material, Sides edges) =>
        Draw(patch, toClip.W, toClip.X, toClip.Y, texture, shade, material, edges);

    /// <summary>Draws a patch that is rotated and moved within its plane.</summary>
    /// <param name="patch">The rectangle to draw, relative to the point around which it is rotated.</param>
    /// <param name="at">Position of the point around which the patch is rotated.</param>
    /// <param name="angle">In radians, counter-clockwise.</param>
    /// <param name="inScene">Whether the position is relative to the scene instead of the object.</param>
    internal void DrawTurned(in Patch patch, Vector3 at, float angle, bool inScene, Texture? texture, uint shade, Material? material)
    {
        ref readonly var space = ref inScene ? ref sceneToClip : ref toClip;
        var (sine, cosine) = MathF.SinCos(angle);
        Draw(patch, Vector4.Transform(at, space), cosine * space.X + sine * space.Y, cosine * space.Y - sine * space.X, texture, shade, material);
    }

    /// <summary>Draws the quad between four points of a patch, with the part of the texture that the patch has there.</summary>
    internal void Draw(in Patch patch, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Texture? texture, uint shade, Material? material)
    {
        var quad = Batch.Quads(texture, 1, material);
        quad[0] = new() { Position = Vector4.Transform(a, toClip), Uv = patch.UvAt(a), Color = shade };
        quad[1] = new() { Position = Vector4.Transform(b, toClip), Uv = patch.UvAt(b), Color = shade };
        quad[2] = new() { Position = Vector4.Transform(c, toClip), Uv = patch.UvAt(c), Color = shade };
        quad[3] = new() { Position = Vector4.Transform(d, toClip), Uv = patch.UvAt(d), Color = shade };
    }

    internal void SetView(in Matrix4x4 clipOfScene, PixelArea onTarget) => (sceneToClip, area) = (clipOfScene, onTarget);

    internal void PlaceAt(Transform transform) => toClip = transform.World * sceneToClip;

    /// <summary>
    /// Clips everything drawn from now on to a rectangle of the object. Returns false if that rectangle is rotated on the screen, where clipping is
    /// impossible.
    /// </summary>
    internal bool TryClip(Rect place)
    {
        var (from, to) = (area.PixelAt(Projection.ToView(toClip, place.Min)), area.PixelAt(Projection.ToView(toClip, place.Max)));
        var corner = area.PixelAt(Projection.ToView(toClip, new(place.Right, place.Y)));
        if (MathF.Abs(corner.X - to.X) > PixelArea.Tolerance || MathF.Abs(corner.Y - from.Y) > PixelArea.Tolerance) return false;
        var clip = PixelArea.Between(Vector2.Min(from, to), Vector2.Max(from, to));
        Batch.PushClip(clip.X, clip.Y, clip.Width, clip.Height);
        return true;
    }

    /// <summary>
    /// Starts the shape of a mask: everything drawn until <see cref="EndShape"/> stays invisible, and only the alpha of its textures counts.
    /// </summary>
    internal void BeginShape()
    {
        // Throws if too many masks lie inside each other.
        Batch.BeginMask();
        isShape = true;
    }

    internal void EndShape()
    {
        isShape = false;
        Batch.EndMask();
    }

    private void Draw(in Patch patch, Vector4 origin, Vector4 right, Vector4 up, Texture? texture, uint shade, Material? material, Sides edges = Sides.None)
    {
        // Invisible touch targets are often as large as the screen, so skipping them saves time. A material may draw something even with an invisible
        // colour.
        if (shade == 0 && material is null) return;
        // The other corners are computed by adding the rectangle's edges to this one, which is faster than transforming each of them. In clip space
        // this is exact, also in perspective.
        var corner = origin + patch.Place.X * right + patch.Place.Y * up;
        right *= patch.Place.Width;
        up *= patch.Place.Height;
        var quad = Batch.Quads(texture, 1, material);
        quad[3] = new() { Position = corner + up, Uv = new(patch.UvFrom.X, patch.UvTo.Y), Color = shade };
        quad[2] = new() { Position = corner + up + right, Uv = patch.UvTo, Color = shade };
        quad[1] = new() { Position = corner + right, Uv = new(patch.UvTo.X, patch.UvFrom.Y), Color = shade };
        quad[0] = new() { Position = corner, Uv = patch.UvFrom, Color = shade };
        if (edges != Sides.None && !isShape && material is null && (right.Y != 0 || up.X != 0))
            EdgeSmoothing.Draw(Batch, [quad[0], quad[1], quad[2], quad[3]], edges, texture);
    }
}
