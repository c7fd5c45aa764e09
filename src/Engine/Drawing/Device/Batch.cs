using System.Numerics;
using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>
/// Collects quads and sends them to the graphics card in the order in which they were added. Consecutive quads with the same texture, material, clip
/// and mask share one draw call, even if they belong to different objects.
/// </summary>
public sealed unsafe class Batch
{
    /// <summary>Largest number of quads in one draw call: the number of their corners, four each, must fit into 16 bits.</summary>
    public const int MostQuads = 16383;

    private static readonly Effect plain = Effect.Of(Material.PlainCode);
    private static readonly Effect letters = Effect.Of(ShaderCode.Glyph);
    private static readonly Effect underlaidLetters = Effect.Of(ShaderCode.UnderlaidGlyph);

    private readonly GL gl;
    private readonly QuadStream<Vertex> pictures;
    private readonly QuadStream<GlyphVertex> glyphs;
    private readonly StencilMasks masks;
    private readonly Stack<PixelArea> outerClips = new();

    private RenderTarget? target;

    /// <summary>The clip for the next quads. <see cref="usedClip"/> is the one that OpenGL currently has: that of the collected quads.</summary>
    private PixelArea clip;
    private PixelArea usedClip;
    private Texture? texture;
    private Material? material;
    private bool hasUnderlays;

    public Batch(GraphicsDevice device)
    {
        Device = device;
        gl = device.Gl;
        masks = new(gl);
        var indices = MakeIndices();
        pictures = new(gl, indices, [VertexPart.Floats(4), VertexPart.Floats(2), VertexPart.Color]);
        glyphs = new(gl, indices, [VertexPart.Floats(4), VertexPart.Floats(2), VertexPart.Floats(2), VertexPart.Color, VertexPart.Color, VertexPart.Color,
            VertexPart.Floats(1), VertexPart.Small(4), VertexPart.SmallSigned(2)]);
    }

    public GraphicsDevice Device { get; }

    /// <summary>Size in pixels of the area that is being drawn to.</summary>
    internal Vector2 ViewSize { get; private set; }

    /// <summary>Number of draw calls since <see cref="ResetCounts"/>.</summary>
    public int DrawCount { get; private set; }

    public int QuadCount { get; private set; }

    public void ResetCounts() => (DrawCount, QuadCount) = (0, 0);

    /// <summary>Draws everything that follows into a part of a render target or of the window. Removes all clips and masks.</summary>
    /// <param name="into">The render target; null for the window.</param>
    /// <param name="x">Left edge of the part. All four values are in pixels, from the lower left corner of the target.</param>
    public void Begin(RenderTarget? into, int x, int y, int width, int height)
    {
        End();
        into?.Prepare(this);
        target = into;
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, into?.Framebuffer ?? 0);
        gl.Viewport(x, RowOf(y, height), (uint)width, (uint)height);
        ViewSize = new(width, height);
        gl.Enable(EnableCap.ScissorTest);
        clip = new(x, y, width, height);
        SetScissor();
    }

    /// <summary>Draws the collected quads and finishes the current render target, whose texture can be shown afterwards.</summary>
    public void End()
    {
        Flush();
        masks.Reset();
        outerClips.Clear();
        (texture, material) = (null, null);
        target?.Finish(gl);
        target = null;
        Device.RunDisposals();
    }

    /// <summary>Fills the area inside the current clip with a colour. Masks have no effect on it.</summary>
    public void Clear(Color color)
    {
        Flush();
        UseClip();
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>
    /// Adds quads and returns their corners, which the caller must fill in before the next call: lower left, lower right, upper right, upper left.
    /// </summary>
    /// <param name="picture">The texture of the quads; null for plain white.</param>
    /// <param name="count">At most <see cref="MostQuads"/>.</param>
    /// <param name="newMaterial">The material of the quads; null draws the texture unchanged.</param>
    public Span<Vertex> Quads(Texture? picture, int count, Material? newMaterial = null)
    {
        picture ??= Device.White;
        if (picture != texture || clip != usedClip || glyphs.Count > 0 || !pictures.HasSpace(count) || !Material.AreEqual(newMaterial, material))
            SwitchTo(picture, newMaterial, count);
        material?.FlushBeforeChange(this);
        return pictures.Reserve(count);
    }

    /// <summary>
    /// Adds quads for characters from a distance field and returns their corners, which the caller must fill in like those of <see cref="Quads"/>.
    /// </summary>
    /// <param name="haveUnderlay">False if none of the characters has a visible underlay, such as a shadow. A faster shader is used then.</param>
    public Span<GlyphVertex> Glyphs(Texture page, int count, bool haveUnderlay = true)
    {
        if (page != texture || clip != usedClip || pictures.Count > 0 || !glyphs.HasSpace(count) || material is not null)
        {
            if (page.DistanceRange <= 0) throw new ArgumentException($"The texture {page} is no distance field: give it a DistanceRange, or draw it by Quads.");
            SwitchTo(page, null, count);
        }
        hasUnderlays |= haveUnderlay;
        return glyphs.Reserve(count);
    }

    /// <summary>
    /// Clips everything drawn until <see cref="PopClip"/> to a rectangle, in addition to the clips before. In pixels from the lower left corner of
    /// the target.
    /// </summary>
    public void PushClip(int x, int y, int width, int height)
    {
        outerClips.Push(clip);
        var (left, bottom) = (Math.Max(x, clip.X), Math.Max(y, clip.Y));
        var (right, top) = (Math.Min(x + width, clip.X + clip.Width), Math.Min(y + height, clip.Y + clip.Height));
        clip = new(left, bottom, Math.Max(0, right - left), Math.Max(0, top - bottom));
    }

    public void PopClip()
    {
        if (outerClips.Count == 0) throw new InvalidOperationException("There is no clip to take away: each PopClip belongs to a PushClip since Begin.");
        clip = outerClips.Pop();
    }

    /// <summary>
    /// Starts the shape of a mask. What is drawn until <see cref="EndMask"/> is invisible; after that, everything is visible only inside this shape,
    /// until <see cref="PopMask"/>. Clipping to the shape's surroundings first is faster, because fewer pixels are processed.
    /// </summary>
    /// <param name="leastAlpha">Pixels with a lower alpha don't belong to the shape.</param>
    public void BeginMask(float leastAlpha = 0.5f)
    {
        Flush();
        UseClip();
        masks.Begin(leastAlpha);
    }

    public void EndMask()
    {
        Flush();
        masks.End();
    }

    /// <summary>Removes the mask that was added last.</summary>
    public void PopMask()
    {
        Flush();
        masks.Pop();
    }

    /// <summary>Sends the collected quads to the graphics card.</summary>
    public void Flush()
    {
        var count = pictures.Count + glyphs.Count;
        if (count == 0) return;
        var program = Device.ProgramFor(glyphs.Count == 0 ? material?.Effect ?? plain : hasUnderlays ? underlaidLetters : letters, masks.IsWriting);
        program.Use(target is null ? 1 : -1, masks.LeastAlpha);
        Device.BindPicture(texture!, Mipmaps.AreNeeded(texture!, pictures.Collected, ViewSize));
        material?.Apply(program, Device);
        SetBlending(material?.Blend ?? Blend.Normal);
        if (glyphs.Count > 0)
        {
            glyphs.Draw();
            hasUnderlays = false;
        }
        else if (AreQuadsOpaque())
        {
            gl.Disable(EnableCap.Blend);
            pictures.Draw();
            gl.Enable(EnableCap.Blend);
        }
        else pictures.Draw();
        DrawCount++;
        QuadCount += count;
    }

    /// <summary>
    /// Returns pixels of a render target, or of the window as it was drawn last: four bytes each, with colours premultiplied by alpha, rows from the
    /// top.
    /// </summary>
    public byte[] ReadPixels(RenderTarget? from, int x, int y, int width, int height)
    {
        if (from is not null && from == target) End();
        else Flush();
        var pixels = new byte[width * height * 4];
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from?.Readable ?? 0);
        fixed (byte* first = pixels) gl.ReadPixels(x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, first);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target?.Framebuffer ?? 0);
        // OpenGL returns the lowest row first. Render targets are drawn upside down, so their rows are in the right order already.
        if (from is null) FlipRows(pixels, width * 4);
        return pixels;
    }

    private static void FlipRows(Span<byte> pixels, int row)
    {
        Span<byte> kept = new byte[row];
        for (var (above, below) = (0, pixels.Length - row); above < below; above += row, below -= row)
        {
            pixels.Slice(above, row).CopyTo(kept);
            pixels.Slice(below, row).CopyTo(pixels[above..]);
            kept.CopyTo(pixels[below..]);
        }
    }

    /// <summary>
    /// Whether all collected quads are completely opaque, such as a screen's background. They are then drawn without blending, which is faster.
    /// </summary>
    private bool AreQuadsOpaque()
    {
        if (material is not null || !texture!.IsOpaque) return false;
        foreach (ref readonly var corner in pictures.Collected)
            if (corner.Color >> 24 < byte.MaxValue) return false;
        return true;
    }

    /// <summary>Creates the index buffer for quads: two triangles each, from the corners 0, 1, 2 and 0, 2, 3.</summary>
    private uint MakeIndices()
    {
        var corners = new ushort[MostQuads * 6];
        for (var (i, corner) = (0, 0); i < corners.Length; corner += 4)
            foreach (var step in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]) corners[i++] = (ushort)(corner + step);
        var indices = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, indices);
        fixed (ushort* first = corners) gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(corners.Length * sizeof(ushort)), first, BufferUsageARB.StaticDraw);
        return indices;
    }

    private void SwitchTo(Texture next, Material? newMaterial, int count)
    {
        if (count > MostQuads) throw new ArgumentOutOfRangeException(nameof(count), $"{count} quads are too many for one call; ask for at most {MostQuads}.");
        if (next == target?.Texture) throw new InvalidOperationException("A render target can't be drawn into itself: use a second one.");
        Flush();
        Device.Upload(next);
        UseClip();
        (texture, material) = (next, newMaterial);
    }

    private void UseClip()
    {
        if (clip != usedClip) SetScissor();
    }

    private void SetScissor()
    {
        usedClip = clip;
        gl.Scissor(clip.X, RowOf(clip.Y, clip.Height), (uint)clip.Width, (uint)clip.Height);
    }

    /// <summary>
    /// Returns the pixel row at which an area begins for OpenGL. Render targets are drawn upside down, so that their textures begin with the upper
    /// row like all others.
    /// </summary>
    private int RowOf(int y, int height) => target is null ? y : target.Height - y - height;

    /// <summary>Sets how drawn pixels are combined with those behind them. Only the normal mode changes the alpha of a render target.</summary>
    private void SetBlending(Blend blend)
    {
        var (drawn, behind) = blend switch
        {
            Blend.Add => (BlendingFactor.One, BlendingFactor.One),
            Blend.Screen => (BlendingFactor.One, BlendingFactor.OneMinusSrcColor),
            Blend.Multiply => (BlendingFactor.DstColor, BlendingFactor.OneMinusSrcAlpha),
            _ => (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha),
        };
        if (blend == Blend.Normal) gl.BlendFunc(drawn, behind);
        else gl.BlendFuncSeparate(drawn, behind, BlendingFactor.Zero, BlendingFactor.One);
    }
}
