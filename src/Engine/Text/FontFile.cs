using System.Runtime.InteropServices;
using K4os.Compression.LZ4;

namespace Tivane.Engine;

/// <summary>
/// Reads and writes the font files that the content builder makes. Their tables have the same layout as in memory, so that reading them only copies
/// some arrays.
/// </summary>
public static class FontFile
{
    /// <summary>Must be increased with every change of the file format, so that old files are rejected instead of misread.</summary>
    public const byte Version = 2;

    private const uint Mark = 0x544E46 | Version << 24; // the letters "FNT", followed by the version

    /// <param name="field">The pixels of the font's texture.</param>
    public static byte[] Write(Font font, byte[] field)
    {
        var packed = new byte[LZ4Codec.MaximumOutputSize(field.Length)];
        var length = LZ4Codec.Encode(field, packed);
        using var stream = new MemoryStream(length + (1 << 20));
        using var writer = new BinaryWriter(stream);
        writer.Write(Mark);
        writer.Write(font.PixelsPerSize);
        writer.Write(font.Texture.DistanceRange);
        writer.Write(font.Ascent);
        writer.Write(font.Descent);
        writer.Write(font.Faces.Count);
        foreach (var face in font.Faces)
        {
            writer.Write((byte)face.Weight);
            Write(writer, face.Glyphs);
            Write(writer, face.Pairs);
            Write(writer, face.Adjustments);
        }
        writer.Write(font.Texture.Width);
        writer.Write(font.Texture.Height);
        writer.Write(packed.AsSpan(0, length));
        return stream.ToArray();
    }

    internal static Font Read(string path, byte[] bytes)
    {
        try
        {
            return ReadWhole(path, bytes);
        }
        // A damaged file can contain any number as the length of an array, which causes one of these exceptions.
        catch (Exception exception) when (exception is EndOfStreamException or OverflowException or OutOfMemoryException)
        {
            throw Damaged(path);
        }
    }

    private static InvalidDataException Damaged(string path) => new($"The font '{path}' is damaged. Remove artifacts/content and build it anew.");

    private static Font ReadWhole(string path, byte[] bytes)
    {
        using var reader = new BinaryReader(new MemoryStream(bytes));
        if (bytes.Length < 4 || reader.ReadUInt32() != Mark) throw Damaged(path);
        var (pixelsPerSize, range, ascent, descent) = (reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle(), reader.ReadSingle());
        var faces = new FontFace[reader.ReadInt32()];
        for (var i = 0; i < faces.Length; i++)
            faces[i] = new((FontWeight)reader.ReadByte(), ReadArray<Glyph>(reader), ReadArray<uint>(reader), ReadArray<float>(reader));
        var (width, height) = (reader.ReadInt32(), reader.ReadInt32());
        var field = PixelMemory.Unpack(bytes.AsSpan((int)reader.BaseStream.Position), width, height, TextureFormat.Single) ?? throw Damaged(path);
        return new(new(width, height, TextureFormat.Single) { Path = path, DistanceRange = range, Pixels = field }, faces)
        {
            Path = path, PixelsPerSize = pixelsPerSize, Ascent = ascent, Descent = descent,
        };
    }

    private static void Write<T>(BinaryWriter writer, ReadOnlySpan<T> items) where T : unmanaged
    {
        writer.Write(items.Length);
        writer.Write(MemoryMarshal.AsBytes(items));
    }

    private static T[] ReadArray<T>(BinaryReader reader) where T : unmanaged
    {
        var items = new T[reader.ReadInt32()];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(items.AsSpan()));
        return items;
    }
}
