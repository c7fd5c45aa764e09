using System.Text;
using Microsoft.Win32.SafeHandles;

namespace Tivane.Engine;

/// <summary>
/// An archive file (pack) that contains other files, each found by its path. Any part of a file can be read without loading the rest, which movies
/// need, and by several threads at once. Open streams keep the pack open, even after <see cref="PackBinder.Unbind"/>.
/// </summary>
internal sealed class Pack
{
    private readonly SafeFileHandle handle;
    private readonly Dictionary<string, PackEntry> entries;

    /// <summary>Number of open streams, plus one for the <see cref="PackBinder"/>. The file is closed at 0.</summary>
    private int users = 1;

    private Pack(SafeFileHandle handle, Dictionary<string, PackEntry> entries) => (this.handle, this.entries) = (handle, entries);

    /// <exception cref="InvalidDataException">The file is not a pack, or is incomplete.</exception>
    public static Pack Open(string file)
    {
        // Allows other code to replace or delete the file while it is open.
        var handle = File.OpenHandle(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete);
        try
        {
            return new(handle, ReadTable(handle));
        }
        catch (Exception exception)
        {
            handle.Dispose();
            if (exception is EndOfStreamException or ArgumentException or FormatException)
                throw new InvalidDataException("The pack's table is damaged.", exception);
            throw;
        }
    }

    public bool Has(string path) => entries.ContainsKey(path);

    /// <summary>Opens a file of the pack. The caller disposes the stream.</summary>
    public Stream Read(string path)
    {
        Interlocked.Increment(ref users);
        return new PackStream(this, entries[path]);
    }

    public void Release()
    {
        if (Interlocked.Decrement(ref users) == 0) handle.Dispose();
    }

    internal int Read(Span<byte> buffer, long from) => RandomAccess.Read(handle, buffer, from);

    private static Dictionary<string, PackEntry> ReadTable(SafeFileHandle handle)
    {
        var length = RandomAccess.GetLength(handle);
        Span<byte> head = stackalloc byte[PackWriter.HeadLength];
        if (RandomAccess.Read(handle, head, 0) < head.Length || !head.StartsWith(PackWriter.Mark)) throw new InvalidDataException("The file is no pack.");
        var tableLength = BitConverter.ToInt32(head[Checksum.End..]);
        if (tableLength < 0 || tableLength > length - head.Length) throw new InvalidDataException("The pack's table is longer than the pack.");

        var table = new byte[tableLength];
        RandomAccess.Read(handle, table, head.Length);
        using var reader = new BinaryReader(new MemoryStream(table), Encoding.UTF8);
        var entries = new Dictionary<string, PackEntry>();
        long start = head.Length + tableLength;
        while (reader.BaseStream.Position < tableLength)
        {
            var path = reader.ReadString();
            var entry = new PackEntry(start, reader.ReadInt64());
            if (entry.Length < 0 || entry.Length > length - start) throw new InvalidDataException("The pack is shorter than its table says.");
            entries.Add(path, entry);
            start += entry.Length;
        }
        return entries;
    }
}
