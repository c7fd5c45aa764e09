using System.IO.Compression;

namespace Tivane.Engine;

/// <summary>
/// Decodes the frames of a movie file. They have a brightness for every pixel and a colour for every four pixels. A frame contains only the changes
/// since the one before, as blocks of frequencies compressed with Brotli. The first of every <see cref="GroupLength"/> frames is complete, so that decoding
/// can start there.
/// </summary>
internal sealed class MovieReader : IDisposable
{
    /// <summary>Must be increased with every change of the file format, so that old files are rejected instead of misread.</summary>
    public const byte Version = 2;

    public const uint Mark = 0x564F4D | Version << 24; // the letters "MOV", followed by the version

    /// <summary>
    /// Number of frames in a group. The first frame of a group is complete; the others contain only the changes since the frame before.
    /// </summary>
    public const int GroupLength = 12;

    /// <summary>The width and height of a movie are multiples of this, because colour blocks cover 16 × 16 pixels.</summary>
    public const int SizeStep = MovieBlock.Side * 2;

    /// <summary>Ends a block of frequencies in a movie file. Stands where otherwise the number of skipped frequencies is stored.</summary>
    public const byte EndOfBlock = MovieBlock.Count;

    private readonly Stream stream;

    /// <summary>For each frame, where its compressed data ends, in bytes from <see cref="start"/>.</summary>
    private readonly int[] ends;

    /// <summary>The values of the frame that was decoded last: the brightness of all pixels, followed by the two colour planes.</summary>
    private readonly byte[] planes;

    /// <summary>Buffer for the compressed data of a frame. <see cref="tokens"/> receives that data after decompression.</summary>
    private readonly byte[] packed;
    private readonly byte[] tokens;
    private readonly byte[] pixels;

    /// <summary>Position in the file at which the data of the first frame begins.</summary>
    private readonly long start;

    /// <summary>Index of the movie's frame that was decoded last, whose values are in <see cref="planes"/>; -1 for none.</summary>
    private int decoded = -1;

    public MovieReader(Stream stream)
    {
        this.stream = stream;
        using var reader = new BinaryReader(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        if (reader.ReadUInt32() != Mark) throw new InvalidDataException("This is no movie of this version.");
        (Width, Height, Rate) = (reader.ReadUInt16(), reader.ReadUInt16(), reader.ReadSingle());
        ends = new int[reader.ReadInt32()];
        if (Width % SizeStep != 0 || Height % SizeStep != 0 || !(Rate > 0) || ends.Length == 0) throw new InvalidDataException("This movie is damaged.");
        var (end, longest) = (0, 0);
        for (var i = 0; i < ends.Length; i++)
        {
            var size = reader.ReadInt32();
            longest = Math.Max(longest, size);
            ends[i] = end += size;
        }
        start = stream.Position;
        planes = new byte[PlanesOf(Width, Height)];
        tokens = new byte[TokensOf(Width, Height)];
        packed = new byte[longest];
        pixels = new byte[Width * Height * 4];
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Frames per second.</summary>
    public float Rate { get; }

    public int Count => ends.Length;

    /// <summary>Returns the number of values in a frame: one brightness for each pixel, and two colour values for every four pixels.</summary>
    public static int PlanesOf(int width, int height) => width * height * 3 / 2;

    /// <summary>
    /// Returns the largest size in bytes that a movie's frame can have before compression: two for each frequency, one for each block, and four for a
    /// length.
    /// </summary>
    public static int TokensOf(int width, int height) => PlanesOf(width, height) * 2 + PlanesOf(width, height) / MovieBlock.Count + sizeof(int);

    /// <summary>Decodes a frame and returns its pixels. The next call overwrites the array.</summary>
    public byte[] Read(int picture)
    {
        if (picture >= Count) throw new InvalidDataException($"This movie has {Count} pictures, none with the number {picture}.");
        var first = picture - picture % GroupLength;
        for (var next = decoded >= first && decoded < picture ? decoded + 1 : first; next <= picture; next++) Unpack(next);
        Paint(pixels);
        return pixels;
    }

    public void Dispose() => stream.Dispose();

    /// <summary>Adds the changes in a frame to the values of the frame before.</summary>
    /// <param name="tokens">
    /// The frame's data before compression: for each stored frequency the number of skipped ones before it, then the strengths of all stored
    /// frequencies.
    /// </param>
    /// <param name="planes">The brightness of all pixels, followed by the two colour planes.</param>
    public static void Add(ReadOnlySpan<byte> tokens, Span<byte> planes, int width, int height)
    {
        var skips = tokens.Slice(sizeof(int), BitConverter.ToInt32(tokens));
        var strengths = tokens[(sizeof(int) + skips.Length)..];
        var light = width * height;
        Add(ref skips, ref strengths, planes[..light], width, MovieBlock.LightSteps);
        Add(ref skips, ref strengths, planes.Slice(light, light / 4), width / 2, MovieBlock.ColorSteps);
        Add(ref skips, ref strengths, planes[(light / 4 * 5)..], width / 2, MovieBlock.ColorSteps);
    }

    private static void Add(ref ReadOnlySpan<byte> skips, ref ReadOnlySpan<byte> strengths, Span<byte> plane, int width, float[] steps)
    {
        Span<float> waves = stackalloc float[MovieBlock.Count], changes = stackalloc float[MovieBlock.Count];
        for (var top = 0; top < plane.Length; top += width * MovieBlock.Side)
            for (var left = 0; left < width; left += MovieBlock.Side)
            {
                var (used, wave) = (0, 0);
                while (skips[used] != EndOfBlock)
                {
                    if (used == 0) waves.Clear();
                    wave += skips[used];
                    var place = MovieBlock.Order[wave++];
                    waves[place] = (sbyte)strengths[used++] * steps[place];
                }
                skips = skips[(used + 1)..];
                strengths = strengths[used..];
                if (used == 0) continue;
                MovieBlock.Restore(waves, changes);
                for (var i = 0; i < MovieBlock.Count; i++)
                {
                    ref var value = ref plane[top + i / MovieBlock.Side * width + left + i % MovieBlock.Side];
                    value = (byte)Math.Clamp(MathF.Round(value + changes[i]), 0, 255);
                }
            }
    }

    private void Unpack(int picture)
    {
        var from = picture == 0 ? 0 : ends[picture - 1];
        var size = ends[picture] - from;
        stream.Position = start + from;
        stream.ReadExactly(packed, 0, size);
        decoded = -1;
        if (!BrotliDecoder.TryDecompress(packed.AsSpan(0, size), tokens, out var count)) throw new InvalidDataException("This movie is damaged.");
        // Grey without colour. The first frame of a group is stored as the changes from this.
        if (picture % GroupLength == 0) planes.AsSpan().Fill(128);
        Add(tokens.AsSpan(0, count), planes, Width, Height);
        decoded = picture;
    }

    /// <summary>
    /// Converts the brightness and the two colour differences (red and blue) of each pixel to red, green and blue. Calculates with whole numbers:
    /// 1024 stands for 1.
    /// </summary>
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
