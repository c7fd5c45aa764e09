using System.Numerics;
using System.Text;
using K4os.Compression.LZ4;

namespace Tivane.Engine;

/// <summary>
/// An image file written by the content builder. It contains the layout data of a sprite, and either compressed pixels or a position in an atlas. The
/// pixels have the graphics card's format. They are compressed only so far that decompressing them takes no longer than reading them from a disk.
/// </summary>
public sealed record PictureFile
{
    /// <summary>
    /// Version of the file format. Has to be increased with every change of the format, so that old files are rejected and not misread.
    /// </summary>
    public const byte Version = 4;

    private const uint Mark = 0x434950 | Version << 24; // Magic number of the file: "PIC", and the version as the highest byte.

    /// <summary>The file's path, for error messages.</summary>
    public string Path { get; init; } = "";

    /// <summary>This and the next three properties have the same meaning as in <see cref="Sprite"/>.</summary>
    public required Vector2 Size { get; init; }
    public Vector4 Trim { get; init; }
    public Vector4 Border { get; init; }
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);

    /// <summary>Path of the atlas texture that contains the pixels. Empty if the image has a texture of its own.</summary>
    public string Atlas { get; init; } = "";

    /// <summary>Position of the image's upper left corner in the atlas, in pixels.</summary>
    public int Left { get; init; }
    public int Top { get; init; }

    /// <summary>Width and height of the image in the file or atlas, in pixels. Transparent edges are not stored.</summary>
    public required int Width { get; init; }
    public required int Height { get; init; }

    /// <summary>This and the next two properties have the same meaning as in <see cref="Texture"/>.</summary>
    public TextureFormat Format { get; init; }
    public bool Smooth { get; init; } = true;
    public bool Repeats { get; init; }

    /// <summary>Pixels compressed by <see cref="Pack"/>. Empty if the image is in an atlas.</summary>
    public ReadOnlyMemory<byte> Packed { get; init; }

    /// <summary>
    /// Compresses pixels with a slow but thorough method. The result is a fifth smaller than with the fast one, and is decompressed just as quickly.
    /// </summary>
    /// <param name="pixels">The top row first, with colours premultiplied by alpha.</param>
    public static ReadOnlyMemory<byte> Pack(byte[] pixels)
    {
        var packed = new byte[LZ4Codec.MaximumOutputSize(pixels.Length)];
        return packed.AsMemory(0, LZ4Codec.Encode(pixels, packed, LZ4Level.L06_HC));
    }

    /// <summary>
    /// Number of mipmap levels, each half as large as the one before. They are computed while loading, because storing them would make the files a
    /// fifth larger.
    /// </summary>
    private int MipmapCount => Smooth && Format == TextureFormat.Rgba ? Texture.LoadedMipmapCount : 0;

    internal PixelMemory Unpack() => PixelMemory.Unpack(Packed.Span, Width, Height, Format, MipmapCount) ?? throw Damaged(Path);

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
        new($"The built picture '{path}' is damaged. Remove artifacts/content and build the content again.");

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

    /// <summary>Creates a texture from the pixels in this file.</summary>
    /// <param name="isLate">Whether the pixels are decompressed only when the texture is first drawn.</param>
    private Texture ToTexture(string path, bool isLate) => Atlas.Length > 0
        ? throw new InvalidOperationException($"'{path}' has no texture of its own, it lies in the atlas '{Atlas}'. Load it as a Sprite, or take the atlas from its entry in the content builder's Catalogue.")
        : new(Width, Height, Format)
        {
            Path = path, Smooth = Smooth, Repeats = Repeats, MipmapCount = MipmapCount, Pixels = isLate ? null : Unpack(), Origin = isLate ? Unpack : null,
        };
}
