using System.Runtime.InteropServices;
using K4os.Compression.LZ4;

namespace Tivane.Engine;

/// <summary>
/// Memory for the pixels of a picture on their way to the graphics card, followed by its mipmaps if they have been made already. It is allocated
/// outside of .NET and freed right after the upload; arrays would take up memory until the next garbage collection.
/// </summary>
internal sealed unsafe class PixelMemory : SafeBuffer
{
    private static long total;

    public PixelMemory(long length) : base(ownsHandle: true)
    {
        SetHandle((nint)NativeMemory.Alloc((nuint)length));
        Initialize((ulong)length);
        Interlocked.Add(ref total, length);
    }

    /// <summary>Size of all pixel memory in use, in bytes. The statistics of the garbage collector don't include it.</summary>
    public static long Total => Interlocked.Read(ref total);

    /// <summary>
    /// Only for the thread that owns the memory. If another thread may dispose it meanwhile, use <see cref="SafeBuffer.AcquirePointer"/> instead.
    /// </summary>
    public Span<byte> Bytes => new((void*)handle, checked((int)ByteLength));

    /// <summary>
    /// Whether all pixels, of four bytes each, are opaque. For most pictures with transparency the first pixel already gives the result.
    /// </summary>
    public bool IsOpaque
    {
        get
        {
            const uint alpha = 0xFF000000;
            foreach (var pixel in MemoryMarshal.Cast<byte, uint>(Bytes))
                if ((pixel & alpha) != alpha) return false;
            return true;
        }
    }

    /// <summary>Unpacks compressed pixels. Returns null if the data is damaged.</summary>
    /// <param name="halvings">Number of mipmaps to make behind the picture; only for pixels of four bytes.</param>
    public static PixelMemory? Unpack(ReadOnlySpan<byte> packed, int width, int height, TextureFormat format, int halvings = 0)
    {
        const int mostUnpacked = 255;
        var bytesPerPixel = format == TextureFormat.Rgba ? 4 : 1;
        // A damaged file may state a huge size, which must not be allocated. Compressed data never grows to more than 255 times its length.
        if (width <= 0 || height <= 0 || (long)width * height > packed.Length * (long)mostUnpacked) return null;
        var length = (long)width * height * bytesPerPixel;
        var pixels = new PixelMemory(length + Mipmaps.PixelCount(width, height, halvings) * bytesPerPixel);
        if (LZ4Codec.Decode(packed, pixels.Bytes[..(int)length]) == length)
        {
            Mipmaps.Fill(pixels.Bytes, width, height, halvings);
            return pixels;
        }
        pixels.Dispose();
        return null;
    }

    protected override bool ReleaseHandle()
    {
        NativeMemory.Free((void*)handle);
        Interlocked.Add(ref total, -(long)ByteLength);
        return true;
    }
}
