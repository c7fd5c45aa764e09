using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>A window's connection to the graphics card: what has been sent there stays known here. Everything is called on the window's thread.</summary>
public sealed unsafe class GraphicsDevice
{
    /// <summary>
    /// Shown at half its size, a pixel is the mean of four, as sharp and smooth as can be. At -0.5 each copy would take over just below that; a little
    /// more keeps it away from the many pictures that are shown at exactly half, and from buttons that shrink when they are pressed.
    /// </summary>
    private const float CopyBias = -0.6f;

    private readonly Dictionary<(Effect, bool), ShaderProgram> programs = [];
    private readonly ConcurrentQueue<Action<GL>> disposals = new();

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
    }

    /// <summary>What the driver calls it.</summary>
    public string Name { get; }

    /// <summary>Its own, in megabytes; 0 when it has none or the driver does not tell.</summary>
    public int Memory { get; }

    /// <summary>Textures on the graphics card, those of render targets included.</summary>
    public int TextureCount { get; private set; }

    public long TextureBytes { get; private set; }

    internal GL Gl { get; }

    /// <summary>Sends textures beside the frames; none where the driver allows no second connection.</summary>
    internal TextureHelper? Helper { get; init; }

    internal int MostSamples { get; }

    internal int MostPixels { get; }

    internal Texture White { get; } = new(1, 1, TextureFormat.Rgba, [255, 255, 255, 255]);

    /// <summary>Sends a texture's pixels, unless they are there already.</summary>
    internal void Upload(Texture texture)
    {
        if (texture.IsDisposed)
            throw new ObjectDisposedException(texture.ToString(), $"The texture {texture} is disposed and still drawn: take it away from what shows it first.");
        if (texture.Device == this) return;
        if (texture.Device is not null) throw new InvalidOperationException($"The texture {texture} belongs to a window that is closed: load it anew.");
        if (Math.Max(texture.Width, texture.Height) > MostPixels)
            throw new InvalidOperationException($"The texture {texture} has {texture.Width} × {texture.Height} pixels; this device takes at most {MostPixels} each way.");

        using var again = texture.Pixels is null ? texture.Origin?.Invoke() : null;
        Adopt(texture, Store(Gl, texture, texture.Pixels ?? again));
    }

    /// <summary>Takes over a texture that lies on the graphics card.</summary>
    internal void Adopt(Texture texture, uint handle)
    {
        // Drawn or disposed meanwhile.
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

    /// <summary>Makes a texture on the graphics card, on any thread with a connection to it.</summary>
    /// <exception cref="ObjectDisposedException">Another thread did so before, and the pixels are gone; nothing was made.</exception>
    internal static uint Store(GL gl, Texture texture, PixelMemory? pixels)
    {
        byte* first = null;
        pixels?.AcquirePointer(ref first);
        try
        {
            return Store(gl, texture, first, hasCopies: pixels?.ByteLength > (ulong)texture.ByteCount);
        }
        finally
        {
            if (first != null) pixels!.ReleasePointer();
        }
    }

    private static uint Store(GL gl, Texture texture, byte* pixels, bool hasCopies)
    {
        var handle = gl.GenTexture();
        gl.ActiveTexture(TextureUnit.Texture0);
        gl.BindTexture(TextureTarget.Texture2D, handle);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        if (texture.Halvings > 0)
        {
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, texture.Halvings);
            gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureLodBias, CopyBias);
        }
        var (stored, sent, bytesPerPixel) =
            texture.Format == TextureFormat.Rgba ? (InternalFormat.Rgba8, PixelFormat.Rgba, 4) : (InternalFormat.R8, PixelFormat.Red, 1);
        var (width, height) = (texture.Width, texture.Height);
        for (var copy = 0; copy <= (hasCopies ? texture.Halvings : 0); copy++)
        {
            gl.TexImage2D(TextureTarget.Texture2D, copy, stored, (uint)width, (uint)height, 0, sent, PixelType.UnsignedByte, pixels);
            pixels += width * height * bytesPerPixel;
            (width, height) = (Halved.Half(width), Halved.Half(height));
        }
        if (texture.Halvings > 0 && !hasCopies) gl.GenerateMipmap(TextureTarget.Texture2D);
        var filter = (int)(texture.Smooth ? GLEnum.Linear : GLEnum.Nearest);
        var wrap = (int)(texture.Repeats ? GLEnum.Repeat : GLEnum.ClampToEdge);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, texture.Halvings > 0 ? (int)GLEnum.LinearMipmapNearest : filter);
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

    /// <summary>Called from any thread, a finaliser's too.</summary>
    internal void Free(uint texture, long bytes) => disposals.Enqueue(gl =>
    {
        gl.DeleteTexture(texture);
        TextureCount--;
        TextureBytes -= bytes;
    });

    /// <summary>Keeps what must be done on the window's thread until nothing that waits can need it any more.</summary>
    internal void Later(Action<GL> disposal) => disposals.Enqueue(disposal);

    internal void FreeDisposed()
    {
        while (disposals.TryDequeue(out var disposal)) disposal(Gl);
    }

    internal ShaderProgram ProgramFor(Effect effect, bool isMask)
    {
        if (programs.TryGetValue((effect, isMask), out var program)) return program;
        var vertexCode = effect.Code is ShaderCode.Glyph or ShaderCode.UnderlaidGlyph ? ShaderCode.GlyphVertex : ShaderCode.PictureVertex;
        return programs[(effect, isMask)] = new(Gl, vertexCode, ShaderCode.Fragment(effect.Code, isMask), effect.Parameters);
    }

    private static int ReadMemory(GL gl)
    {
        // In kilobytes; the second one gives what is free, which is nearly all before the first texture.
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
