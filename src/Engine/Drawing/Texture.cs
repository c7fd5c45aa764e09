namespace Tivane.Engine;

public enum TextureFormat
{
    /// <summary>Four bytes a pixel: red, green, blue and alpha. The colours are premultiplied by alpha.</summary>
    Rgba,

    /// <summary>One byte a pixel, for distance fields and masks.</summary>
    Single,
}

/// <summary>A picture for the graphics card. Its pixel rows start at the top. It is uploaded at the latest when it is first drawn.</summary>
public sealed class Texture : Asset, IDisposable
{
    public Texture(int width, int height, TextureFormat format = TextureFormat.Rgba, byte[]? pixels = null)
    {
        (Width, Height, Format) = (width, height, format);
        if (pixels is null) return;
        if (pixels.Length != ByteCount) throw new ArgumentException($"{width} × {height} pixels of {format} take {ByteCount} bytes, not {pixels.Length}.");
        Replace(pixels);
    }

    ~Texture() => Device?.Free(Handle, StoredByteCount);

    public int Width { get; }
    public int Height { get; }
    public TextureFormat Format { get; }

    /// <summary>Whether pixels are interpolated when the picture is enlarged; false keeps them sharp.</summary>
    public bool Smooth { get; init; } = true;

    public bool Repeats { get; init; }

    /// <summary>
    /// Number of mipmaps that loaded pictures get. The smallest one has a quarter of the picture's width. Interpolation between its pixels keeps the
    /// picture smooth down to an eighth.
    /// </summary>
    public const int LoadedMipmapCount = 2;

    /// <summary>
    /// Number of mipmaps, each half the size of the one before. Without them, a picture shown at less than half its size looks rough, and flickers
    /// when it moves.
    /// </summary>
    public int MipmapCount { get; init; }

    /// <summary>For a distance field, from which glyphs are drawn: the distance in pixels between the values 0 and 1. 0 for other textures.</summary>
    public float DistanceRange { get; init; }

    /// <summary>Pixels for each layout unit. This is 1, except for captures of the screen, which have the resolution of the window.</summary>
    public float PixelsPerUnit { get; internal set; } = 1;

    public bool IsDisposed { get; private set; }

    /// <summary>
    /// Whether all pixels are known to be opaque. Always false for textures that were drawn or changed on the graphics card, whose pixels are not
    /// checked.
    /// </summary>
    internal bool IsOpaque { get; private set; }

    internal long ByteCount => (long)Width * Height * (Format == TextureFormat.Rgba ? 4 : 1);

    /// <summary>Bytes that the texture takes on the graphics card. Its mipmaps add up to about a third of the full-size picture.</summary>
    internal long StoredByteCount => ByteCount + (MipmapCount > 0 ? ByteCount / 3 : 0);

    /// <summary>The pixels until they are uploaded to the graphics card. The upload frees them and sets this to null.</summary>
    internal PixelMemory? Pixels
    {
        get;
        set
        {
            field = value;
            if (value is not null) IsOpaque = Format == TextureFormat.Rgba && value.IsOpaque;
        }
    }

    /// <summary>The graphics card that has the texture; null before the upload.</summary>
    internal GraphicsDevice? Device { get; set; }

    internal uint Handle { get; set; }

    /// <summary>
    /// Reads the pixels from the texture's file, when they must be uploaded and are not in memory (any more). Null for textures that don't come from
    /// a file.
    /// </summary>
    internal Func<PixelMemory>? Origin { get; set; }

    /// <summary>
    /// The render target that draws into this texture. Its buffers are freed together with the texture, because often only the texture is still in
    /// use.
    /// </summary>
    internal RenderTarget? Target { get; init; }

    /// <summary>
    /// Replaces the pixels by others of the same size. Must not be called while a frame is being drawn. If the texture is not uploaded yet, the new
    /// pixels are uploaded later.
    /// </summary>
    internal void Replace(byte[] pixels)
    {
        if (Device is null)
        {
            var own = Pixels ?? new(pixels.Length);
            pixels.CopyTo(own.Bytes);
            Pixels = own;
        }
        else
        {
            IsOpaque = false;
            Device.Replace(this, pixels);
        }
    }

    /// <summary>
    /// Frees the texture's memory on the graphics card while it is not visible for a longer time. If it is drawn again, it is uploaded again, which
    /// delays that frame by some milliseconds unless <see cref="Reload"/> was called before. Does nothing if the pixels can't be read from a file
    /// again.
    /// </summary>
    public void Unload()
    {
        if (Device is null || Origin is null || IsDisposed) return;
        Device.Free(Handle, StoredByteCount);
        (Device, Handle) = (null, 0);
    }

    /// <summary>Uploads the texture again after <see cref="Unload"/>, in the background, so that no frame is delayed.</summary>
    public void Reload()
    {
        if (Device is null && Pixels is null && Origin is not null && !IsDisposed) Game.Assets.NewTextures.Add(this);
    }

    public void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        Pixels?.Dispose();
        Device?.Free(Handle, StoredByteCount);
        Target?.FreeBuffers();
        GC.SuppressFinalize(this);
    }
}
