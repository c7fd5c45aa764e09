using System.Buffers.Binary;
using System.IO.Compression;

namespace Tivane.Engine;

/// <summary>Writes PNG files, such as the screenshots of runs.</summary>
public static class Png
{
    /// <param name="path">Folders that don't exist are created.</param>
    /// <param name="pixels">Four bytes per pixel, the top row first. The alpha channel is ignored.</param>
    public static void Write(string path, int width, int height, ReadOnlySpan<byte> pixels)
    {
        if (Path.GetDirectoryName(Path.GetFullPath(path)) is { } folder) Directory.CreateDirectory(folder);
        using var file = File.Create(path);
        file.Write([0x89, (byte)'P', (byte)'N', (byte)'G', 13, 10, 26, 10]);

        Span<byte> header = stackalloc byte[13];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header[4..], height);
        header[8] = 8;
        header[9] = 2;
        Write(file, "IHDR"u8, header);

        var packed = new MemoryStream();
        using (var zip = new ZLibStream(packed, CompressionLevel.Fastest, leaveOpen: true))
        {
            // PNG filter 2 (Up): each row stores the difference to the row above, which compresses well for images with large plain areas.
            var row = new byte[1 + width * 3];
            row[0] = 2;
            for (var y = 0; y < height; y++)
            {
                for (var x = 0; x < width; x++)
                    for (var part = 0; part < 3; part++)
                    {
                        var at = (y * width + x) * 4 + part;
                        row[1 + x * 3 + part] = (byte)(pixels[at] - (y > 0 ? pixels[at - width * 4] : 0));
                    }
                zip.Write(row);
            }
        }
        Write(file, "IDAT"u8, packed.GetBuffer().AsSpan(0, (int)packed.Length));
        Write(file, "IEND"u8, []);
    }

    private static void Write(Stream file, ReadOnlySpan<byte> kind, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(kind);
        file.Write(data);
        BinaryPrimitives.WriteUInt32BigEndian(number, ~Check(Check(uint.MaxValue, kind), data));
        file.Write(number);
    }

    /// <summary>Updates the CRC-32 checksum that each PNG chunk ends with.</summary>
    private static uint Check(uint sum, ReadOnlySpan<byte> data)
    {
        foreach (var part in data)
        {
            sum ^= part;
            for (var bit = 0; bit < 8; bit++) sum = (sum >> 1) ^ (0xEDB88320 & (0 - (sum & 1)));
        }
        return sum;
    }
}
