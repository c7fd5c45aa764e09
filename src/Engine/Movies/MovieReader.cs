using System.IO.Compression;

namespace Tivane.Engine;

/// <summary>
/// Unpacks the pictures of a movie file: brightness for every pixel and colour for every fourth. A picture tells only what has changed since the
/// one before, in blocks of waves packed with Brotli; one of <see cref="Group"/> stands by itself, and there a search begins. Two buffers take
/// turns, so that one can be shown meanwhile.
/// </summary>
internal sealed class MovieReader : IDisposable
{
    /// <summary>Grows with every change of the format, so that no old file is misread.</summary>
    public const byte Version = 2;

    public const uint Mark = 0x564F4D | Version << 24; // "MOV" and the version

    /// <summary>Pictures from one that stands by itself to the next.</summary>
    public const int Group = 12;

    /// <summary>Width and height are multiples of this.</summary>
    public const int Grain = MovieBlock.Side * 2;

    /// <summary>In place of the number of absent waves: the rest of the block has none.</summary>
    public const byte EndOfBlock = MovieBlock.Count;

    private readonly Stream stream;
    private readonly int[] ends;
    private readonly byte[] planes;
    private readonly byte[] packed;
    private readonly byte[] tokens;
    private readonly byte[][] pixels;
    private readonly long start;
    private int turn;

    /// <summary>The picture that the planes hold.</summary>
    private int held = -1;

    public MovieReader(Stream stream)
    {
        this.stream = stream;
        using var reader = new BinaryReader(stream, System.Text.Encoding.UTF8, leaveOpen: true);
        if (reader.ReadUInt32() != Mark) throw new InvalidDataException("This is no movie of this version.");
        (Width, Height, Rate) = (reader.ReadUInt16(), reader.ReadUInt16(), reader.ReadSingle());
        ends = new int[reader.ReadInt32()];
        if (Width % Grain != 0 || Height % Grain != 0 || !(Rate > 0) || ends.Length == 0) throw new InvalidDataException("This movie is damaged.");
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
        pixels = [new byte[Width * Height * 4], new byte[Width * Height * 4]];
    }

    public int Width { get; }
    public int Height { get; }

    /// <summary>Pictures a second.</summary>
    public float Rate { get; }

    public int Count => ends.Length;

    public static int PlanesOf(int width, int height) => width * height * 3 / 2;

    /// <summary>As many bytes as a picture can take at most: two for each wave, one for each block, and where the first kind ends.</summary>
    public static int TokensOf(int width, int height) => PlanesOf(width, height) * 2 + PlanesOf(width, height) / MovieBlock.Count + sizeof(int);

    /// <summary>A picture's pixels, which hold until the one after the next is asked for.</summary>
    public byte[] Read(int picture)
    {
        if (picture >= Count) throw new InvalidDataException($"This movie has {Count} pictures, none with the number {picture}.");
        var first = picture - picture % Group;
        for (var next = held >= first && held < picture ? held + 1 : first; next <= picture; next++) Unpack(next);
        turn = 1 - turn;
        Paint(pixels[turn]);
        return pixels[turn];
    }

    public void Dispose() => stream.Dispose();

    /// <summary>Adds a picture's blocks to what the planes hold.</summary>
    /// <param name="tokens">How many waves are absent before each one that is told; then how strong those are.</param>
    /// <param name="planes">Brightness, then the two colours.</param>
    /// <param name="width">Of the picture.</param>
    /// <param name="height">Of the picture.</param>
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
        held = -1;
        if (!BrotliDecoder.TryDecompress(packed.AsSpan(0, size), tokens, out var count)) throw new InvalidDataException("This movie is damaged.");
        if (picture % Group == 0) planes.AsSpan().Fill(128);
        Add(tokens.AsSpan(0, count), planes, Width, Height);
        held = picture;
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
