namespace Tivane.Engine;

public enum TextureFormat
{
    /// <summary>Four bytes a pixel, colours multiplied by alpha.</summary>
    Rgba,

    /// <summary>One byte a pixel: distance fields and masks.</summary>
    Single,
}

/// <summary>A picture for the graphics card, rows from the top. It goes there when it is first drawn.</summary>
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

    /// <summary>False for pixels that must stay sharp when enlarged.</summary>
    public bool Smooth { get; init; } = true;

    public bool Repeats { get; init; }

    /// <summary>
    /// How often a loaded picture is halved. The smallest copy is a quarter of its size and gives the mean of four pixels at half of that, so a
    /// picture is smooth down to an eighth.
    /// </summary>
    public const int LoadedHalvings = 2;

    /// <summary>
    /// How many smaller copies the graphics card keeps. Without them, what is shown at less than half its size is rough, and flickers when it moves.
    /// </summary>
    public int Halvings { get; init; }

    /// <summary>In a distance field, how many pixels lie between the values 0 and 1. Glyphs need it.</summary>
    public float DistanceRange { get; init; }

    /// <summary>More than 1 for a picture of the screen that is finer than the reference screen.</summary>
    public float PixelsPerUnit { get; internal set; } = 1;

    public bool IsDisposed { get; private set; }

    /// <summary>No pixel of it lets anything through. Nobody looks at those that are made on the graphics card, or replaced there.</summary>
    internal bool IsOpaque { get; private set; }

    internal long ByteCount => (long)Width * Height * (Format == TextureFormat.Rgba ? 4 : 1);

    /// <summary>What it takes on the graphics card, halved copies included.</summary>
    internal long StoredByteCount => ByteCount + (Halvings > 0 ? ByteCount / 3 : 0);

    /// <summary>Waits here for the upload, which frees it.</summary>
    internal PixelMemory? Pixels
    {
        get;
        set
        {
            field = value;
            if (value is not null) IsOpaque = Format == TextureFormat.Rgba && value.IsOpaque;
        }
    }

    /// <summary>Where it was uploaded to; none before that.</summary>
    internal GraphicsDevice? Device { get; set; }

    internal uint Handle { get; set; }

    /// <summary>Reads the pixels anew; only what has been loaded has it.</summary>
    internal Func<PixelMemory>? Origin { get; set; }

    /// <summary>What draws into it. It goes with the texture, which is often all that is left of a photograph.</summary>
    internal RenderTarget? Target { get; init; }

    /// <summary>Gives it other pixels of the same size; outside of drawing only. They are taken over at once, or with the first upload.</summary>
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
    /// Leaves the graphics card while it goes on being held by what isn't seen for long. Whoever draws it next has it there again, after some
    /// milliseconds unless <see cref="BringBack"/> was called before.
    /// </summary>
    public void PutAside()
    {
        if (Device is null || Origin is null || IsDisposed) return;
        Device.Free(Handle, StoredByteCount);
        (Device, Handle) = (null, 0);
    }

    /// <summary>Has it on the graphics card again soon, beside the running frames.</summary>
    public void BringBack()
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
