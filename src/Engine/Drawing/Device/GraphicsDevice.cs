using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>
/// The connection of a window to the graphics card, with the textures and shaders that were sent there. Must be used on the window's thread, except
/// where a method says otherwise.
/// </summary>
public sealed unsafe class GraphicsDevice
{
    /// <summary>
    /// Bias for the choice of a mipmap. A picture is sharpest without mipmaps down to half its size. -0.5 would switch to the first mipmap exactly
    /// there; -0.6 switches a little below, because many pictures are shown at half their size, and buttons shrink a little when pressed.
    /// </summary>
    internal const float MipmapBias = -0.6f;

    /// <summary>The compiled programs of each effect. The flag is true for the program that draws the shape of a mask.</summary>
    private readonly Dictionary<(Effect, bool), ShaderProgram> programs = [];
    private readonly ConcurrentQueue<Action<GL>> disposals = new();

    /// <summary>Used instead of a texture's own settings where only the full-size picture is needed and not its mipmaps.</summary>
    private readonly uint fullSizeSampler;

    internal GraphicsDevice(GL gl)
    {
        Gl = gl;
        Name = gl.GetStringS(StringName.Renderer) ?? "";
        Memory = ReadMemory(gl);
        MostSamples = gl.GetInteger(GLEnum.MaxSamples);
        MostPixels = gl.GetInteger(GLEnum.MaxTextureSize);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        gl.Disable(EnableCap.DepthTest);
        gl.Enable(EnableCap.Blend);
        fullSizeSampler = gl.GenSampler();
        gl.SamplerParameter(fullSizeSampler, SamplerParameterI.MinFilter, (int)GLEnum.Linear);
        gl.SamplerParameter(fullSizeSampler, SamplerParameterI.WrapS, (int)GLEnum.ClampToEdge);
        gl.SamplerParameter(fullSizeSampler, SamplerParameterI.WrapT, (int)GLEnum.ClampToEdge);
    }

    /// <summary>Name of the graphics card, as the driver reports it.</summary>
    public string Name { get; }

    /// <summary>The graphics card's own memory in megabytes; 0 if it has none or the driver doesn't report it.</summary>
    public int Memory { get; }

    /// <summary>Number of textures on the graphics card, including those of render targets.</summary>
    public int TextureCount { get; private set; }

    public long TextureBytes { get; private set; }

    internal GL Gl { get; }

    /// <summary>Uploads textures in the background. Null if the driver doesn't allow a second OpenGL context.</summary>
    internal TextureUploader? Uploader { get; init; }

    /// <summary>Largest number of samples per pixel that a render target can have.</summary>
    internal int MostSamples { get; }

    /// <summary>Largest width and height of a texture, in pixels.</summary>
    internal int MostPixels { get; }

    /// <summary>A white pixel: the texture of quads that are drawn in a plain colour.</summary>
    internal Texture White { get; } = new(1, 1, TextureFormat.Rgba, [255, 255, 255, 255]);

    /// <summary>Uploads a texture's pixels, unless they are on the graphics card already.</summary>
    internal void Upload(Texture texture)
    {
        if (texture.IsDisposed)
            throw new ObjectDisposedException(texture.ToString(), $"The texture {texture} is disposed and still drawn: take it away from what shows it first.");
        if (texture.Device == this) return;
        if (texture.Device is not null) throw new InvalidOperationException($"The texture {texture} belongs to a window that is closed: load it anew.");
        if (Math.Max(texture.Width, texture.Height) > MostPixels)
            throw new InvalidOperationException($"The texture {texture} has {texture.Width} × {texture.Height} pixels; this device takes at most {MostPixels} each way.");

        using var fromFile = texture.Pixels is null ? texture.Origin?.Invoke() : null;
        Adopt(texture, Store(Gl, texture, texture.Pixels ?? fromFile));
    }

    /// <summary>
    /// Registers a texture that was created on the graphics card, by <see cref="Upload"/> or by the background thread, and frees its pixels in
    /// memory.
    /// </summary>
    internal void Adopt(Texture texture, uint handle)
    {
        // The new copy is not needed if the texture was disposed during its upload, or if it was drawn, because drawing has uploaded it too.
        if (texture.Device is not null || texture.IsDisposed)
        {
            Gl.DeleteTexture(handle);
            return;
        }
        texture.Pixels?.Dispose();
        (texture.Handle, texture.Device, texture.Pixels) = (handle, this, null);
        TextureCount++;
        TextureBytes += texture.StoredByteCount;
    }

    internal void Replace(Texture texture, byte[] pixels)
    {
        Bind(texture, 0);
        fixed (byte* first = pixels)
            Gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, 0, (uint)texture.Width, (uint)texture.Height,
                texture.Format == TextureFormat.Rgba ? PixelFormat.Rgba : PixelFormat.Red, PixelType.UnsignedByte, first);
    }

    /// <summary>Creates a texture on the graphics card and uploads its pixels. Can run on any thread that has an OpenGL context.</summary>
    /// <exception cref="ObjectDisposedException">Another thread has uploaded or disposed the texture, which freed its pixels. Nothing was created.</exception>
    internal static uint Store(GL gl, Texture texture, PixelMemory? pixels)
    {
        byte* first = null;
        pixels?.AcquirePointer(ref first);
        try
        {
            return Store(gl, texture, first, hasMipmaps: pixels?.ByteLength > (ulong)texture.ByteCount);
        }
        finally
        {
            if (first != null) pixels!.ReleasePointer();
        }
    }

    /// <param name="hasMipmaps">Whether the mipmaps follow the full-size picture. Otherwise the graphics card makes them.</param>
    private static uint Store(GL gl, Texture texture, byte* pixels, bool hasMipmaps)
    {
        var handle = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, handle);
        // Set again here, because the background thread has a context with settings of its own.
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        if (texture.MipmapCount > 0)
        {
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, texture.MipmapCount);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureLodBias, MipmapBias);
        }
        var (stored, sent, bytesPerPixel) =
            texture.Format == TextureFormat.Rgba ? (InternalFormat.Rgba8, PixelFormat.Rgba, 4) : (InternalFormat.R8, PixelFormat.Red, 1);
        var (width, height) = (texture.Width, texture.Height);
        for (var level = 0; level <= (hasMipmaps ? texture.MipmapCount : 0); level++)
        {
            gl.TexImage2D(TextureTarget.Texture2D, level, stored, (uint)width, (uint)height, 0, sent, PixelType.UnsignedByte, pixels);
            pixels += width * height * bytesPerPixel;
            (width, height) = (Mipmaps.Half(width), Mipmaps.Half(height));
        }
        if (texture.MipmapCount > 0 && !hasMipmaps) gl.GenerateMipmap(TextureTarget.Texture2D);
        var filter = (int)(texture.Smooth ? GLEnum.Linear : GLEnum.Nearest);
        var wrap = (int)(texture.Repeats ? GLEnum.Repeat : GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, texture.MipmapCount > 0 ? (int)GLEnum.LinearMipmapNearest : filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, filter);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
        return handle;
    }

    internal void Bind(Texture texture, int unit)
    {
        if (texture.Device != this) Upload(texture);
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        Gl.BindTexture(TextureTarget.Texture2D, texture.Handle);
    }

    /// <summary>
    /// Binds the texture of the quads that are drawn next. If none of them needs mipmaps, these are switched off: without a graphics card, the choice
    /// between them makes drawing up to a third slower.
    /// </summary>
    internal void BindPicture(Texture texture, bool usesMipmaps)
    {
        Bind(texture, 0);
        Gl.BindSampler(0, usesMipmaps || texture.MipmapCount == 0 || texture.Repeats ? 0 : fullSizeSampler);
    }

    /// <summary>Deletes a texture from the graphics card after the current drawing. Can be called from any thread, also by a finaliser.</summary>
    internal void Free(uint texture, long bytes) => disposals.Enqueue(gl =>
    {
        gl.DeleteTexture(texture);
        TextureCount--;
        TextureBytes -= bytes;
    });

    /// <summary>
    /// Runs the action on the window's thread once all collected quads are drawn, because these may still need what the action deletes.
    /// </summary>
    internal void EnqueueDisposal(Action<GL> disposal) => disposals.Enqueue(disposal);

    /// <summary>Called when a batch has drawn all its quads.</summary>
    internal void RunDisposals()
    {
        while (disposals.TryDequeue(out var disposal)) disposal(Gl);
    }

    /// <summary>
    /// Makes the driver return the memory of deleted textures. Without a graphics card, Mesa draws in parallel and keeps a list for each drawing that
    /// was running at the same time. Each list holds its textures, even deleted ones, until it is used again, which may take minutes. So this uses
    /// many lists at once. Must be called between two frames, because it clears the window.
    /// </summary>
    public void ReleaseDeleted()
    {
        const int lists = 8;
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        Gl.Disable(EnableCap.ScissorTest);
        for (var i = 0; i < lists; i++)
        {
            Gl.Clear(ClearBufferMask.ColorBufferBit);
            Gl.Flush();
        }
    }

    /// <summary>
    /// Makes the driver free the memory of its shader compiler, 7 MB without a graphics card. It is allocated again when an effect is first drawn.
    /// </summary>
    public void ReleaseCompiler()
    {
        if (Gl.Context.TryGetProcAddress("glReleaseShaderCompiler", out _)) Gl.ReleaseShaderCompiler();
    }

    /// <summary>Returns the compiled program of an effect. If its code has mistakes, they are logged, and the picture is drawn unchanged.</summary>
    /// <param name="isMask">Whether the program is for drawing the shape of a mask.</param>
    internal ShaderProgram ProgramFor(Effect effect, bool isMask)
    {
        if (programs.TryGetValue((effect, isMask), out var program)) return program;
        try
        {
            return programs[(effect, isMask)] = Compile(effect.Code);
        }
        catch (FormatException exception)
        {
            Game.Log.Exception(exception, "compiling a material");
            return programs[(effect, isMask)] = Compile(Material.PlainCode);
        }

        ShaderProgram Compile(string code) => new(Gl, code is ShaderCode.Glyph or ShaderCode.UnderlaidGlyph ? ShaderCode.GlyphVertex : ShaderCode.PictureVertex,
            ShaderCode.Fragment(code, isMask), effect.Parameters);
    }

    private static int ReadMemory(GL gl)
    {
        // Both queries return kilobytes. The one for ATI returns the free memory, which is nearly all of it before the first texture is uploaded.
        const GLEnum NvidiaTotal = (GLEnum)0x9047, AtiFreeForTextures = (GLEnum)0x87FC;
        var numbers = stackalloc int[4];
        foreach (var (extension, question) in (ReadOnlySpan<(string, GLEnum)>)[("GL_NVX_gpu_memory_info", NvidiaTotal), ("GL_ATI_meminfo", AtiFreeForTextures)])
        {
            if (!gl.IsExtensionPresent(extension)) continue;
            gl.GetInteger(question, numbers);
            return numbers[0] >> 10;
        }
        return 0;
    }
}
