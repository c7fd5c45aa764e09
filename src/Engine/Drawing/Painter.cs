using System.Numerics;

namespace Tivane.Engine;

/// <summary>What a graphic draws with: its place on the screen and what lies above it in the tree.</summary>
public sealed class Painter
{
    /// <summary>A shade without alpha adds light to what lies behind and covers nothing.</summary>
    internal const uint WithoutAlpha = 0x00FFFFFF;

    private PixelArea area;
    private Matrix4x4 sceneToClip;
    private Matrix4x4 toClip;
    private bool isShape;

    internal Painter(Batch batch) => Batch = batch;

    /// <summary>Takes the quads of graphics that fill in the corners themselves, in clip space.</summary>
    public Batch Batch { get; }

    /// <summary>From the space of the object that is being drawn to the graphics card's clip space.</summary>
    public ref readonly Matrix4x4 ToClip => ref toClip;

    /// <summary>The alpha of all groups above, multiplied.</summary>
    public float Alpha { get; internal set; } = 1;

    /// <summary>The colour as corners carry it, faded by the groups above.</summary>
    public uint Shade(Color color) => isShape ? uint.MaxValue : color.WithAlpha(color.A * Alpha).Premultiplied();

    public void Draw(in Patch patch, Texture? texture, uint shade, Material? material = null) =>
        Draw(patch, toClip.W, toClip.X, toClip.Y, texture, shade, material);

    /// <summary>The same with smooth edges, however it is turned.</summary>
    /// <param name="edges">The sides at which the picture ends.</param>
    internal void Draw(in Patch patch, Texture? texture, uint shade, Material? material, Sides edges) =>
        Draw(patch, toClip.W, toClip.X, toClip.Y, texture, shade, material, edges);

    /// <summary>A patch moved and turned about the middle of its plane.</summary>
    /// <param name="patch">Seen from there.</param>
    /// <param name="at">Where that middle lies.</param>
    /// <param name="angle">In radians, counter-clockwise.</param>
    /// <param name="inScene">Whether it lies in the scene's space rather than in that of the object.</param>
    internal void DrawTurned(in Patch patch, Vector3 at, float angle, bool inScene, Texture? texture, uint shade, Material? material)
    {
        ref readonly var space = ref inScene ? ref sceneToClip : ref toClip;
        var (sine, cosine) = MathF.SinCos(angle);
        Draw(patch, Vector4.Transform(at, space), cosine * space.X + sine * space.Y, cosine * space.Y - sine * space.X, texture, shade, material);
    }

    /// <summary>Four corners inside a patch, around the piece of it that they enclose.</summary>
    internal void Draw(in Patch patch, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Texture? texture, uint shade, Material? material)
    {
        var quad = Batch.Quads(texture, 1, material);
        quad[0] = new() { Position = Vector4.Transform(a, toClip), Uv = patch.UvAt(a), Color = shade };
        quad[1] = new() { Position = Vector4.Transform(b, toClip), Uv = patch.UvAt(b), Color = shade };
        quad[2] = new() { Position = Vector4.Transform(c, toClip), Uv = patch.UvAt(c), Color = shade };
        quad[3] = new() { Position = Vector4.Transform(d, toClip), Uv = patch.UvAt(d), Color = shade };
    }

    internal void LookFrom(in Matrix4x4 clipOfScene, PixelArea onTarget) => (sceneToClip, area) = (clipOfScene, onTarget);

    internal void PlaceAt(Transform transform) => toClip = transform.World * sceneToClip;

    /// <summary>Clips all that follows to a rectangle of the object, if that stands upright on the screen.</summary>
    internal bool TryClip(Rect place)
    {
        var (from, to) = (area.PixelAt(Projection.ToView(toClip, place.Min)), area.PixelAt(Projection.ToView(toClip, place.Max)));
        var corner = area.PixelAt(Projection.ToView(toClip, new(place.Right, place.Y)));
        if (MathF.Abs(corner.X - to.X) > PixelArea.Tolerance || MathF.Abs(corner.Y - from.Y) > PixelArea.Tolerance) return false;
        var clip = PixelArea.Between(Vector2.Min(from, to), Vector2.Max(from, to));
        Batch.PushClip(clip.X, clip.Y, clip.Width, clip.Height);
        return true;
    }

    /// <summary>What is drawn until <see cref="EndShape"/> makes a mask: only its shape counts, not its colours.</summary>
    internal void BeginShape()
    {
        isShape = true;
        Batch.BeginMask();
    }

    internal void EndShape()
    {
        isShape = false;
        Batch.EndMask();
    }

    private void Draw(in Patch patch, Vector4 origin, Vector4 right, Vector4 up, Texture? texture, uint shade, Material? material, Sides edges = Sides.None)
    {
        // Invisible catchers of touches are often as large as the screen. What a material makes of a shade is its own affair.
        if (shade == 0 && material is null) return;
        // The corners of a plane differ by its two edges only, seen in perspective too.
        var corner = origin + patch.Place.X * right + patch.Place.Y * up;
        right *= patch.Place.Width;
        up *= patch.Place.Height;
        var quad = Batch.Quads(texture, 1, material);
        quad[3] = new() { Position = corner + up, Uv = new(patch.UvFrom.X, patch.UvTo.Y), Color = shade };
        quad[2] = new() { Position = corner + up + right, Uv = patch.UvTo, Color = shade };
        quad[1] = new() { Position = corner + right, Uv = new(patch.UvTo.X, patch.UvFrom.Y), Color = shade };
        quad[0] = new() { Position = corner, Uv = patch.UvFrom, Color = shade };
        if (edges != Sides.None && !isShape && material is null && (right.Y != 0 || up.X != 0))
            Rim.Draw(Batch, [quad[0], quad[1], quad[2], quad[3]], edges, texture);
    }
}
