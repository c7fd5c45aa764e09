using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>
/// A picture that is drawn at run time: pass it to <see cref="Batch.Begin"/> to draw into it, then show its texture like any other.
/// </summary>
public sealed class RenderTarget : IDisposable
{
    private readonly int samples;

    /// <summary>
    /// The render buffers attached to <see cref="framebuffer"/>: for the stencil, and for the colours if there are several samples per pixel.
    /// </summary>
    private readonly List<uint> buffers = [];

    /// <summary>The framebuffer that is drawn to.</summary>
    private uint framebuffer;

    /// <summary>If there are several samples per pixel, a second framebuffer, which writes their averages into the texture. Otherwise 0.</summary>
    private uint resolved;
    private Batch? batch;

    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="samples">
    /// Samples per pixel, which smooth the edges of rotated shapes: 2 or 4, as far as the graphics card supports it. 0 for none.
    /// </param>
    /// <param name="isSmooth">Whether pixels are interpolated when the picture is enlarged; false keeps them sharp.</param>
    public RenderTarget(int width, int height, int samples = 0, bool isSmooth = true)
    {
        this.samples = samples;
        Texture = new(width, height) { Smooth = isSmooth, Target = this };
    }

    ~RenderTarget() => FreeBuffers();

    /// <summary>
    /// Contains what was drawn into the render target, as soon as <see cref="Batch.End"/> or another <see cref="Batch.Begin"/> has been called.
    /// </summary>
    public Texture Texture { get; }

    public int Width => Texture.Width;

    public int Height => Texture.Height;

    internal uint Framebuffer => framebuffer;

    /// <summary>The framebuffer from which pixels can be read. That is impossible with the one that has several samples per pixel.</summary>
    internal uint Readable => resolved > 0 ? resolved : framebuffer;

    /// <summary>Returns all pixels: four bytes each, with colours premultiplied by alpha, rows from the top.</summary>
    public byte[] ReadPixels()
    {
        if (batch is null) throw new InvalidOperationException("Nothing has been drawn into this render target yet: call Batch.Begin with it first.");
        return batch.ReadPixels(this, 0, 0, Width, Height);
    }

    public void Dispose()
    {
        Texture.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Creates the framebuffers on the graphics card when the render target is drawn to for the first time.</summary>
    internal void Prepare(Batch owner)
    {
        if (Texture.IsDisposed) throw new ObjectDisposedException(nameof(RenderTarget), "The render target is disposed: make a new one to draw into.");
        if (batch is not null) return;
        batch = owner;
        var (device, gl) = (owner.Device, owner.Device.Gl);
        device.Upload(Texture);
        framebuffer = gl.GenFramebuffer();
        var usedSamples = (uint)Math.Min(samples, device.MostSamples);
        if (usedSamples > 0)
        {
            resolved = framebuffer;
            framebuffer = gl.GenFramebuffer();
            gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
            Attach(gl, FramebufferAttachment.ColorAttachment0, InternalFormat.Rgba8, usedSamples);
        }
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, resolved > 0 ? resolved : framebuffer);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, Texture.Handle, 0);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, framebuffer);
        Attach(gl, FramebufferAttachment.DepthStencilAttachment, InternalFormat.Depth24Stencil8, usedSamples);
        if (gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer) is var status && status != GLEnum.FramebufferComplete)
            throw new InvalidOperationException($"This device can't draw into {Width} × {Height} pixels with {samples} samples ({status}).");
        // A new colour buffer contains random data. It is cleared once, here, so that callers can draw on it at once.
        gl.Disable(EnableCap.ScissorTest);
        gl.ClearColor(0, 0, 0, 0);
        gl.Clear(ClearBufferMask.ColorBufferBit);
    }

    /// <summary>If there are several samples per pixel, writes their averages into the texture.</summary>
    internal void Finish(GL gl)
    {
        if (resolved == 0 || Texture.IsDisposed) return;
        gl.Disable(EnableCap.ScissorTest);
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, framebuffer);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, resolved);
        gl.BlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    /// <summary>Called when the texture is disposed, or by the finaliser.</summary>
    internal void FreeBuffers()
    {
        if (batch is null) return;
        var (first, second, kept) = (framebuffer, resolved, buffers);
        batch.Device.EnqueueDisposal(gl =>
        {
            gl.DeleteFramebuffer(first);
            if (second > 0) gl.DeleteFramebuffer(second);
            foreach (var buffer in kept) gl.DeleteRenderbuffer(buffer);
        });
        batch = null;
    }

    private void Attach(GL gl, FramebufferAttachment attachment, InternalFormat format, uint usedSamples)
    {
        var buffer = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, usedSamples, format, (uint)Width, (uint)Height);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, attachment, RenderbufferTarget.Renderbuffer, buffer);
        buffers.Add(buffer);
    }
}
