using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace Tivane.Engine;

/// <summary>A window's connection to the graphics card: what has been sent there stays known here. Everything is called on the window's thread.</summary>
public sealed unsafe class GraphicsDevice
{
    private readonly Dictionary<(Effect, bool), ShaderProgram> programs = [];
    private readonly ConcurrentQueue<Action<GL>> disposals = new();

    internal GraphicsDevice(GL gl)
    {
        Gl = gl;
        Name = gl.GetStringS(StringName.Renderer) ?? "";
        MostSamples = gl.GetInteger(GLEnum.MaxSamples);
        MostPixels = gl.GetInteger(GLEnum.MaxTextureSize);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        gl.Disable(EnableCap.DepthTest);
        gl.Enable(EnableCap.Blend);
    }

    /// <summary>What the driver calls it.</summary>
    public string Name { get; }

    /// <summary>Textures on the graphics card, those of render targets included.</summary>
    public int TextureCount { get; private set; }

    public long TextureBytes { get; private set; }

    internal GL Gl { get; }

    internal int MostSamples { get; }

    internal int MostPixels { get; }

    internal Texture White { get; } = new(1, 1, TextureFormat.Rgba, [255, 255, 255, 255]);

    /// <summary>Sends a texture's pixels, unless they are there already.</summary>
    internal void Upload(Texture texture)
    {
        if (texture.IsDisposed) throw new ObjectDisposedException(texture.ToString(), $"The texture {texture} is disposed and still drawn: take it away from what shows it first.");
        if (texture.Device == this) return;
        if (texture.Device is not null) throw new InvalidOperationException($"The texture {texture} belongs to a window that is closed: load it anew.");
        if (Math.Max(texture.Width, texture.Height) > MostPixels)
            throw new InvalidOperationException($"The texture {texture} has {texture.Width} × {texture.Height} pixels; this device takes at most {MostPixels} each way.");

        texture.Handle = Gl.GenTexture();
        texture.Device = this;
        Gl.ActiveTexture(TextureUnit.Texture0);
        Gl.BindTexture(TextureTarget.Texture2D, texture.Handle);
        var (stored, sent) = texture.Format == TextureFormat.Rgba ? (InternalFormat.Rgba8, PixelFormat.Rgba) : (InternalFormat.R8, PixelFormat.Red);
        fixed (byte* pixels = texture.Pixels)
            Gl.TexImage2D(TextureTarget.Texture2D, 0, stored, (uint)texture.Width, (uint)texture.Height, 0, sent, PixelType.UnsignedByte, pixels);
        var filter = (int)(texture.Smooth ? GLEnum.Linear : GLEnum.Nearest);
        if (texture.Halvings > 0)
        {
            Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMaxLevel, texture.Halvings);
            Gl.GenerateMipmap(TextureTarget.Texture2D);
        }
        var wrap = (int)(texture.Repeats ? GLEnum.Repeat : GLEnum.ClampToEdge);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, texture.Halvings > 0 ? (int)GLEnum.LinearMipmapLinear : filter);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, filter);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapS, wrap);
        Gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureWrapT, wrap);
        texture.Pixels = null;
        TextureCount++;
        TextureBytes += texture.StoredByteCount;
    }

    internal void Replace(Texture texture, byte[] pixels)
    {
        Bind(texture, 0);
        fixed (byte* first = pixels)
            Gl.TexSubImage2D(TextureTarget.Texture2D, 0, 0, 0, (uint)texture.Width, (uint)texture.Height, texture.Format == TextureFormat.Rgba ? PixelFormat.Rgba : PixelFormat.Red, PixelType.UnsignedByte, first);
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
        var vertexCode = effect.Code == ShaderCode.Glyph ? ShaderCode.GlyphVertex : ShaderCode.PictureVertex;
        return programs[(effect, isMask)] = new(Gl, vertexCode, ShaderCode.Fragment(effect.Code, isMask), effect.Parameters);
    }
}
