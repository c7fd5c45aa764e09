using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Tivane.Engine;

/// <summary>
/// Checksum in the header of packages and packs: the first 16 bytes of the SHA-256 hash of everything after it. Stored behind a magic number of 4
/// bytes.
/// </summary>
internal static class Checksum
{
    /// <summary>In bytes. The checksum covers the file from <see cref="End"/> on.</summary>
    public const int Length = 16, End = MarkLength + Length;

    private const int MarkLength = 4;

    /// <summary>Computes the checksum and stores it in the header. Has to be called after everything else in the file is written.</summary>
    public static void Write(Span<byte> file) => SHA256.HashData(file[End..]).AsSpan(0, Length).CopyTo(file[MarkLength..]);

    public static UInt128 Read(ReadOnlySpan<byte> file) => BinaryPrimitives.ReadUInt128BigEndian(file[MarkLength..]);

    /// <summary>
    /// Reads the whole file and returns its checksum. Returns null if the file has another magic number or its content doesn't match the checksum.
    /// </summary>
    public static UInt128? Check(string path, ReadOnlySpan<byte> mark)
    {
        using var stream = File.OpenRead(path);
        Span<byte> head = stackalloc byte[End];
        return stream.ReadAtLeast(head, End, throwOnEndOfStream: false) == End && head.StartsWith(mark)
            && SHA256.HashData(stream).AsSpan(0, Length).SequenceEqual(head[MarkLength..]) ? Read(head) : null;
    }
}
