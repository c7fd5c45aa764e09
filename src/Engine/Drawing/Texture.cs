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
        var size = width * height * (format == TextureFormat.Rgba ? 4 : 1);
        if (pixels is not null && pixels.Length != size) throw new ArgumentException($"{width} × {height} pixels of {format} take {size} bytes, not {pixels.Length}.");
        (Width, Height, Format, Pixels) = (width, height, format, pixels);
    }

    public int Width { get; }
    public int Height { get; }
    public TextureFormat Format { get; }

    /// <summary>False for pixels that must stay sharp when enlarged.</summary>
    public bool Smooth { get; init; } = true;

    public bool Repeats { get; init; }

    public bool IsDisposed { get; private set; }

    /// <summary>Waits here for the upload, which frees it.</summary>
    internal byte[]? Pixels { get; set; }

    /// <summary>The graphics card's name for it, 0 before the upload.</summary>
    internal uint Handle { get; set; }

    /// <summary>Set by whoever uploads it, so that it can be freed there.</summary>
    internal Action<Texture>? Free { get; set; }

    public void Dispose()
    {
        if (IsDisposed) return;
        IsDisposed = true;
        Pixels = null;
        Free?.Invoke(this);
    }
}
