using System.Numerics;
using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>
/// Collects quads and sends them to the graphics card together. What follows each other with the same texture and material is one call to it,
/// whichever objects it comes from.
/// </summary>
public sealed unsafe class Batch
{
    /// <summary>As many as two bytes can number the corners of.</summary>
    public const int MostQuads = 16383;

    private static readonly Effect plain = Effect.Of(Material.PlainCode);
    private static readonly Effect letters = Effect.Of(ShaderCode.Glyph);

    private readonly GL gl;
    private readonly QuadStream<Vertex> pictures;
    private readonly QuadStream<GlyphVertex> glyphs;
    private readonly List<(int X, int Y, int Width, int Height)> clips = [];

    private RenderTarget? target;
    private int targetHeight;
    private Texture? texture;
    private Material? material;
    private int maskLevel;
    private float maskAlpha;
    private bool isMasking;
    private bool isStencilClean;

    public Batch(GraphicsDevice device)
    {
        Device = device;
        gl = device.Gl;
        var corners = new ushort[MostQuads * 6];
        for (var (i, corner) = (0, 0); i < corners.Length; corner += 4)
            foreach (var step in (ReadOnlySpan<int>)[0, 1, 2, 0, 2, 3]) corners[i++] = (ushort)(corner + step);
        var indices = gl.GenBuffer();
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        fixed (ushort* first = corners) gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(corners.Length * sizeof(ushort)), first, BufferUsageARB.StaticDraw);
        pictures = new(gl, indices, [VertexPart.Floats(4), VertexPart.Floats(2), VertexPart.Color]);
        glyphs = new(gl, indices, [VertexPart.Floats(4), VertexPart.Floats(2), VertexPart.Floats(2), VertexPart.Color, VertexPart.Color, VertexPart.Color,
            VertexPart.Small(4), VertexPart.SmallSigned(2)]);
    }

    public GraphicsDevice Device { get; }

    /// <summary>Calls to the graphics card since <see cref="ResetCounts"/>.</summary>
    public int DrawCount { get; private set; }

    public int QuadCount { get; private set; }

    /// <summary>1 where rows of pixels are counted upwards, as in a window; textures have their first row above.</summary>
    private float Upwards => target is null ? 1 : -1;

    public void ResetCounts() => (DrawCount, QuadCount) = (0, 0);

    /// <summary>Directs all that follows into a part of a render target, or of the window. Clips and masks end here.</summary>
    /// <param name="into">None for the window.</param>
    /// <param name="x">In pixels from the lower left corner, like the other three.</param>
    public void Begin(RenderTarget? into, int x, int y, int width, int height)
    {
        End();
        target = into;
        into?.Prepare(this);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, into?.Framebuffer ?? 0);
        targetHeight = into?.Height ?? y + height;
        gl.Viewport(x, into is null ? y : into.Height - y - height, (uint)width, (uint)height);
        isStencilClean = false;
    }

    /// <summary>Draws what is waiting and finishes the present target, whose texture can be shown from then on.</summary>
    public void End()
    {
        Flush();
        if (clips.Count > 0 || maskLevel > 0)
        {
            clips.Clear();
            maskLevel = 0;
            Clip();
            gl.Disable(EnableCap.StencilTest);
        }
        target?.Finish(gl);
        target = null;
        Device.FreeDisposed();
    }

    /// <summary>Fills what the present clip leaves, regardless of masks.</summary>
    public void Clear(Color color)
    {
        Flush();
        gl.ClearColor(color.R * color.A, color.G * color.A, color.B * color.A, color.A);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>Makes room for quads, whose corners the caller fills in before the next call: lower left, lower right, upper right, upper left.</summary>
    /// <param name="picture">None for plain white.</param>
    /// <param name="count">At most <see cref="MostQuads"/> at a time.</param>
    /// <param name="look">None to show the picture as it is.</param>
    public Span<Vertex> Quads(Texture? picture, int count, Material? look = null)
    {
        picture ??= Device.White;
        if (picture != texture || glyphs.Count > 0 || !pictures.HasRoom(count) || !Material.AreEqual(look, material)) Turn(picture, look, count);
        return pictures.Reserve(count);
    }

    /// <summary>The same for characters of a distance field.</summary>
    public Span<GlyphVertex> Glyphs(Texture page, int count)
    {
        if (page != texture || pictures.Count > 0 || !glyphs.HasRoom(count) || material is not null) Turn(page, null, count);
        return glyphs.Reserve(count);
    }

    /// <summary>Leaves everything out that lies outside this rectangle and the clips around it. In pixels from the target's lower left corner.</summary>
    public void PushClip(int x, int y, int width, int height)
    {
        Flush();
        if (clips.Count > 0)
        {
            var outer = clips[^1];
            var (right, top) = (Math.Min(x + width, outer.X + outer.Width), Math.Min(y + height, outer.Y + outer.Height));
            (x, y) = (Math.Max(x, outer.X), Math.Max(y, outer.Y));
            (width, height) = (right - x, top - y);
        }
        clips.Add((x, y, Math.Max(0, width), Math.Max(0, height)));
        Clip();
    }

    public void PopClip()
    {
        Flush();
        clips.RemoveAt(clips.Count - 1);
        Clip();
    }

    /// <summary>What is drawn from here to <see cref="EndMask"/> is not seen; it is the hole through which all is seen until <see cref="PopMask"/>.</summary>
    /// <param name="leastAlpha">What is more transparent does not belong to the hole.</param>
    public void BeginMask(float leastAlpha = 0.5f)
    {
        Flush();
        if (isMasking) throw new InvalidOperationException("A mask's shape can't hold another mask; call EndMask first.");
        if (!isStencilClean)
        {
            gl.Disable(EnableCap.ScissorTest);
            gl.ClearStencil(0);
            gl.Clear(ClearBufferMask.StencilBufferBit);
            Clip();
            isStencilClean = true;
        }
        isMasking = true;
        maskAlpha = leastAlpha;
        gl.Enable(EnableCap.StencilTest);
        gl.ColorMask(false, false, false, false);
        gl.StencilFunc(StencilFunction.Equal, maskLevel, 0xFF);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Incr);
    }

    public void EndMask()
    {
        Flush();
        isMasking = false;
        maskLevel++;
        ShowMasked();
    }

    /// <summary>Ends the innermost mask.</summary>
    public void PopMask()
    {
        Flush();
        // The hole's pixels go back to the level around it: one quad over everything touches no others.
        gl.ColorMask(false, false, false, false);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Decr);
        var all = Quads(null, 1);
        for (var i = 0; i < 4; i++) all[i] = new() { Position = new(i is 1 or 2 ? 1 : -1, i >= 2 ? 1 : -1, 0, 1) };
        Flush();
        maskLevel--;
        ShowMasked();
        if (maskLevel == 0) gl.Disable(EnableCap.StencilTest);
    }

    /// <summary>Sends off what has been collected.</summary>
    public void Flush()
    {
        var count = pictures.Count + glyphs.Count;
        if (count == 0) return;
        var program = Device.ProgramFor(glyphs.Count > 0 ? letters : material?.Effect ?? plain, isMasking);
        program.Use(Upwards, maskAlpha);
        Device.Bind(texture!, 0);
        if (glyphs.Count > 0) program.Set(0, 1, new Vector4(texture!.DistanceRange, 0, 0, 0));
        material?.Apply(program, Device);
        Mix(material?.Blend ?? Blend.Normal);
        if (glyphs.Count > 0) glyphs.Draw();
        else pictures.Draw();
        DrawCount++;
        QuadCount += count;
    }

    /// <summary>The pixels of a render target, or of the window as it was drawn last; premultiplied, rows from the top.</summary>
    public byte[] ReadPixels(RenderTarget? from, int x, int y, int width, int height)
    {
        if (from is not null && from == target) End();
        else Flush();
        var pixels = new byte[width * height * 4];
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from?.Readable ?? 0);
        fixed (byte* first = pixels) gl.ReadPixels(x, y, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, first);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, target?.Framebuffer ?? 0);
        if (from is null) TurnOver(pixels, width * 4);
        return pixels;
    }

    private static void TurnOver(Span<byte> pixels, int row)
    {
        Span<byte> kept = new byte[row];
        for (var (above, below) = (0, pixels.Length - row); above < below; above += row, below -= row)
        {
            pixels.Slice(above, row).CopyTo(kept);
            pixels.Slice(below, row).CopyTo(pixels[above..]);
            kept.CopyTo(pixels[below..]);
        }
    }

    private void Turn(Texture next, Material? look, int count)
    {
        if (count > MostQuads) throw new ArgumentOutOfRangeException(nameof(count), $"{count} quads are too many for one call; ask for at most {MostQuads}.");
        Flush();
        (texture, material) = (next, look);
        look?.WaitIn(this);
    }

    private void ShowMasked()
    {
        gl.ColorMask(true, true, true, true);
        gl.StencilFunc(StencilFunction.Equal, maskLevel, 0xFF);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Keep);
    }

    private void Clip()
    {
        if (clips.Count == 0)
        {
            gl.Disable(EnableCap.ScissorTest);
            return;
        }
        var (x, y, width, height) = clips[^1];
        gl.Enable(EnableCap.ScissorTest);
        gl.Scissor(x, target is null ? y : targetHeight - y - height, (uint)width, (uint)height);
    }

    private void Mix(Blend blend)
    {
        var (drawn, behind) = blend switch
        {
            Blend.Add => (BlendingFactor.One, BlendingFactor.One),
            Blend.Screen => (BlendingFactor.One, BlendingFactor.OneMinusSrcColor),
            Blend.Multiply => (BlendingFactor.DstColor, BlendingFactor.OneMinusSrcAlpha),
            _ => (BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha),
        };
        gl.BlendFunc(drawn, behind);
    }
}
