using System.IO.Compression;

namespace Tivane.Engine;

/// <summary>
/// Unpacks the pictures of a movie file: brightness for every pixel and colour for every fourth, each told by how it differs from what its
/// neighbours let expect, and packed with Brotli. Two buffers take turns, so that one can be shown meanwhile.
/// </summary>
internal sealed class MovieReader : IDisposable
{
    /// <summary>Grows with every change of the format, so that the builder makes the files anew.</summary>
    public const byte Version = 1;

    public const uint Mark = 0x564F4D | Version << 24; // "MOV" and the version

    /// <summary>Differences are told in steps: half of one goes unseen.</summary>
    public const int Step = 5;

    private readonly Stream stream;
    private readonly int[] ends;
    private readonly byte[] planes;
    private readonly byte[] packed;
    private readonly byte[][] pixels;
    private readonly long start;
    private int turn;

    public MovieReader(Stream stream)
    {
        this.stream = stream;
        using var reader = new BinaryReader(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        if (reader.ReadUInt32() != Mark) throw new InvalidDataException("This is no movie of this version.");
        (Width, Height, Rate) = (reader.ReadUInt16(), reader.ReadUInt16(), reader.ReadSingle());
        ends = new int[reader.ReadInt32()];
        if (Width % 2 != 0 || Height % 2 != 0 || !(Rate > 0) || ends.Length == 0) throw new InvalidDataException("This movie is damaged.");
        var (end, longest) = (0, 0);
        for (var i = 0; i < ends.Length; i++)
        {
            var size = reader.ReadInt32();
            longest = Math.Max(longest, size);
            ends[i] = end += size;
        }
        start = stream.Position;
        planes = new byte[Width * Height * 3 / 2];
        packed = new byte[longest];
        pixels = [new byte[Width * Height * 4], new byte[Width * Height * 4]];
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Pictures a second.</summary>
    public float Rate { get; }

    public int Count => ends.Length;

    /// <summary>A picture's pixels, which hold until the one after the next is asked for.</summary>
    public byte[] Read(int picture)
    {
        if (picture >= Count) throw new InvalidDataException($"This movie has {Count} pictures, none with the number {picture}.");
        Unpack(picture);
        turn = 1 - turn;
        Paint(pixels[turn]);
        return pixels[turn];
    }

    public void Dispose() => stream.Dispose();

    /// <summary>
    /// What a value will be, by those to its left, above and between: it goes on as the slope does, and stops where there is an edge.
    /// </summary>
    public static int Expect(ReadOnlySpan<byte> plane, int width, int at)
    {
        if (at < width) return at == 0 ? 128 : plane[at - 1];
        if (at % width == 0) return plane[at - width];
        int left = plane[at - 1], above = plane[at - width], between = plane[at - width - 1];
        var (low, high) = left < above ? (left, above) : (above, left);
        return between >= high ? low : between <= low ? high : left + above - between;
    }

    private static void Restore(Span<byte> plane, int width)
    {
        for (var i = 0; i < plane.Length; i++) plane[i] = (byte)Math.Clamp(Expect(plane, width, i) + (sbyte)plane[i] * Step, 0, 255);
    }

    private void Unpack(int picture)
    {
        var from = picture == 0 ? 0 : ends[picture - 1];
        var size = ends[picture] - from;
        stream.Position = start + from;
        stream.ReadExactly(packed, 0, size);
        if (!BrotliDecoder.TryDecompress(packed.AsSpan(0, size), planes, out var count) || count != planes.Length) throw new InvalidDataException("This movie is damaged.");
        var quarter = Width * Height / 4;
        Restore(planes.AsSpan(0, quarter * 4), Width);
        Restore(planes.AsSpan(quarter * 4, quarter), Width / 2);
        Restore(planes.AsSpan(quarter * 5), Width / 2);
    }

    private void Paint(Span<byte> into)
    {
        var (reds, blues) = (Width * Height, Width * Height * 5 / 4);
        for (var y = 0; y < Height; y++)
        {
            var colour = y / 2 * (Width / 2);
            for (var x = 0; x < Width; x++)
            {
                var light = planes[y * Width + x] << 10;
                var (red, blue) = (planes[reds + colour + x / 2] - 128, planes[blues + colour + x / 2] - 128);
                var pixel = into.Slice((y * Width + x) * 4, 4);
                pixel[3] = 255;
                pixel[0] = (byte)Math.Clamp(light + 1436 * red + 512 >> 10, 0, 255);
                pixel[1] = (byte)Math.Clamp(light - 731 * red - 352 * blue + 512 >> 10, 0, 255);
                pixel[2] = (byte)Math.Clamp(light + 1815 * blue + 512 >> 10, 0, 255);
            }
        }
    }
}
