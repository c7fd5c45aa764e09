using System.Buffers.Binary;
using System.Security.Cryptography;

namespace Tivane.Engine;

/// <summary>What a file that travels carries behind its mark of four bytes, to tell whether all that follows is as it was made.</summary>
internal static class Checksum
{
    public const int Length = 16, End = MarkLength + Length;

    private const int MarkLength = 4;

    /// <summary>Fills it in, when all else is written.</summary>
    public static void Write(Span<byte> file) => SHA256.HashData(file[End..]).AsSpan(0, Length).CopyTo(file[MarkLength..]);

    public static UInt128 Read(ReadOnlySpan<byte> file) => BinaryPrimitives.ReadUInt128BigEndian(file[MarkLength..]);

    /// <summary>Reads the whole file. None when it has another mark, or is damaged.</summary>
    public static UInt128? Check(string path, ReadOnlySpan<byte> mark)
    {
        using var stream = File.OpenRead(path);
        Span<byte> head = stackalloc byte[End];
        return stream.ReadAtLeast(head, End, throwOnEndOfStream: false) == End && head.StartsWith(mark)
            && SHA256.HashData(stream).AsSpan(0, Length).SequenceEqual(head[MarkLength..]) ? Read(head) : null;
    }
}
