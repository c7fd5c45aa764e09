using System.Numerics;
using System.Text;
using K4os.Compression.LZ4;

namespace Tivane.Engine;

/// <summary>
/// A picture as the content builder leaves it: how it lies in its rectangle, and either its own pixels or its place in an atlas. The pixels
/// stand as the graphics card takes them, packed only as far as unpacking is no slower than reading them from a disk.
/// </summary>
public sealed record PictureFile
{
    /// <summary>Grows with every change of the format, so that no old file is misread.</summary>
    public const byte Version = 4;

    private const uint Mark = 0x434950 | Version << 24; // "PIC" and the version

    /// <summary>Where it was read, for messages.</summary>
    public string Path { get; init; } = "";

    /// <summary>See <see cref="Sprite"/> for these four.</summary>
    public required Vector2 Size { get; init; }
    public Vector4 Trim { get; init; }
    public Vector4 Border { get; init; }
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    /// <summary>The texture that holds its pixels; empty for a picture with a texture of its own.</summary>
    public string Atlas { get; init; } = "";

    /// <summary>Its upper left corner in the atlas, in pixels.</summary>
    public int Left { get; init; }
    public int Top { get; init; }

    /// <summary>Its size in pixels.</summary>
    public required int Width { get; init; }
    public required int Height { get; init; }

    public TextureFormat Format { get; init; }
    public bool Smooth { get; init; } = true;
    public bool Repeats { get; init; }

    /// <summary>What <see cref="Pack"/> made of its pixels; empty in an atlas.</summary>
    public ReadOnlyMemory<byte> Packed { get; init; }

    /// <summary>Thoroughly: that saves a fifth of every download, and unpacking takes no longer.</summary>
    /// <param name="pixels">Rows from the top, multiplied by alpha.</param>
    public static ReadOnlyMemory<byte> Pack(byte[] pixels)
    {
        var packed = new byte[LZ4Codec.MaximumOutputSize(pixels.Length)];
        return packed.AsMemory(0, LZ4Codec.Encode(pixels, packed, LZ4Level.L06_HC));
    }

    /// <summary>The copies are made here: sent along, they would make every download larger by a fifth.</summary>
    private int Halvings => Smooth && Format == TextureFormat.Rgba ? Texture.LoadedHalvings : 0;

    internal PixelMemory Unpack() => PixelMemory.Unpack(Packed.Span, Width, Height, Format, Halvings) ?? throw Damaged(Path);

    public byte[] Write()
    {
        using var stream = new MemoryStream(128 + Packed.Length);
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        writer.Write(Mark);
        foreach (var number in (ReadOnlySpan<float>)[Size.X, Size.Y, Trim.X, Trim.Y, Trim.Z, Trim.W, Border.X, Border.Y, Border.Z, Border.W, Pivot.X, Pivot.Y])
            writer.Write(number);
        writer.Write(Atlas);
        writer.Write(Left);
        writer.Write(Top);
        writer.Write(Width);
        writer.Write(Height);
        writer.Write((byte)Format);
        writer.Write(Smooth);
        writer.Write(Repeats);
        writer.Write(Packed.Span);
        return stream.ToArray();
    }

    public static PictureFile Read(string path, byte[] bytes)
    {
        try
        {
            return ReadWhole(path, bytes);
        }
        catch (EndOfStreamException)
        {
            throw Damaged(path);
        }
    }

    private static InvalidDataException Damaged(string path) =>
        new($"The built picture '{path}' is damaged. Remove artifacts/content and build it anew.");

    private static PictureFile ReadWhole(string path, byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes), Encoding.UTF8);
        if (reader.ReadUInt32() != Mark) throw Damaged(path);
        return new()
        {
            Path = path,
            Size = new(reader.ReadSingle(), reader.ReadSingle()),
            Trim = new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()),
            Border = new(reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle()),
            Pivot = new(reader.ReadSingle(), reader.ReadSingle()),
            Atlas = reader.ReadString(),
            Left = reader.ReadInt32(),
            Top = reader.ReadInt32(),
            Width = reader.ReadInt32(),
            Height = reader.ReadInt32(),
            Format = (TextureFormat)reader.ReadByte(),
            Smooth = reader.ReadBoolean(),
            Repeats = reader.ReadBoolean(),
            Packed = bytes.AsMemory((int)reader.BaseStream.Position),
        };
    }

    internal static Texture ReadTexture(string path, byte[] bytes, Assets assets) => Read(path, bytes).ToTexture(path, assets.UnpacksLate);

    internal static Sprite ReadSprite(string path, byte[] bytes, Assets assets)
    {
        var file = Read(path, bytes);
        var texture = file.Atlas.Length > 0 ? assets.LoadAtlas(file.Atlas, path) : assets.Share(path, () => file.ToTexture(path, assets.UnpacksLate));
        var scale = new Vector2(1f / texture.Width, 1f / texture.Height);
        return new()
        {
            Path = path, Texture = texture, Size = file.Size, Trim = file.Trim, Border = file.Border, Pivot = file.Pivot,
            UvMin = new Vector2(file.Left, file.Top) * scale,
            UvMax = new Vector2(file.Left + file.Width, file.Top + file.Height) * scale,
        };
    }

    private Texture ToTexture(string path, bool isLate) => Atlas.Length > 0
        ? throw new InvalidOperationException($"'{path}' has no texture of its own, it lies in the atlas '{Atlas}'. Load it as a Sprite, or take the atlas from its entry in the content builder's Catalogue.")
        : new(Width, Height, Format)
        {
            Path = path, Smooth = Smooth, Repeats = Repeats, Halvings = Halvings, Pixels = isLate ? null : Unpack(), Origin = isLate ? Unpack : null,
        };
}
