using System.Runtime.InteropServices;
using K4os.Compression.LZ4;

namespace Tivane.Engine;

/// <summary>
/// Pixels on their way to the graphics card: those of a picture, and behind them its halved copies where somebody has made them already. They are
/// needed for a moment only, and go when that is over; as arrays they would lie about until the runtime looks through all of its memory.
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

    /// <summary>The bytes of all that are there, which the runtime doesn't count.</summary>
    public static long Total => Interlocked.Read(ref total);

    /// <summary>For who holds it. A thread from under which it may be disposed asks for the pointer.</summary>
    public Span<byte> Bytes => new((void*)handle, checked((int)ByteLength));

    /// <summary>Whether none of the pixels, of four bytes each, lets anything through. Most pictures tell by their first one that some do.</summary>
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

    /// <summary>None when that is not what was packed.</summary>
    /// <param name="halvings">Copies to be made, of pixels of four bytes.</param>
    public static PixelMemory? Unpack(ReadOnlySpan<byte> packed, int width, int height, TextureFormat format, int halvings = 0)
    {
        const int mostUnpacked = 255;
        var bytesPerPixel = format == TextureFormat.Rgba ? 4 : 1;
        // What a damaged size asks for may be more than there is.
        if (width <= 0 || height <= 0 || (long)width * height > packed.Length * (long)mostUnpacked) return null;
        var length = (long)width * height * bytesPerPixel;
        var pixels = new PixelMemory(length + Halved.PixelCount(width, height, halvings) * bytesPerPixel);
        if (LZ4Codec.Decode(packed, pixels.Bytes[..(int)length]) == length)
        {
            Halved.Fill(pixels.Bytes, width, height, halvings);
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
