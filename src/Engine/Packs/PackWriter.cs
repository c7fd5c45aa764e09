using System.Text;

namespace Tivane.Engine;

/// <summary>
/// Combines files into a pack. Format: magic number, checksum of everything after it, length of the table, table with the path and length of each
/// file, then the files in the same order. The same files always give the same bytes.
/// </summary>
public static class PackWriter
{
    internal const int HeadLength = Checksum.End + 4;

    internal static ReadOnlySpan<byte> Mark => "PAK2"u8;

    public static byte[] Write(IEnumerable<(string Path, byte[] Bytes)> files)
    {
        var ordered = files.OrderBy(static file => file.Path, StringComparer.Ordinal).ToArray();
        using var table = new MemoryStream();
        using var writer = new BinaryWriter(table, Encoding.UTF8);
        foreach (var (path, bytes) in ordered)
        {
            writer.Write(path);
            writer.Write((long)bytes.Length);
        }
        var pack = new MemoryStream();
        pack.Write(Mark);
        pack.Write(new byte[Checksum.Length]);
        pack.Write(BitConverter.GetBytes((int)table.Length));
        table.WriteTo(pack);
        foreach (var (_, bytes) in ordered) pack.Write(bytes);
        var file = pack.ToArray();
        Checksum.Write(file);
        return file;
    }

    /// <summary>Returns the checksum stored in the bytes of a pack.</summary>
    public static UInt128 HashOf(ReadOnlySpan<byte> pack) => Checksum.Read(pack);
}
