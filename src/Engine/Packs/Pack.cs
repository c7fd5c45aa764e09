using System.Text;
using Microsoft.Win32.SafeHandles;

namespace Tivane.Engine;

/// <summary>
/// A file that holds others under their paths. Any place of any of them can be read without the rest, from several threads at once, so that
/// a movie need not be in memory. Whoever reads keeps it open, also after it was unbound.
/// </summary>
internal sealed class Pack
{
    private readonly SafeFileHandle handle;
    private readonly Dictionary<string, PackEntry> entries;
    private int users = 1;

    private Pack(SafeFileHandle handle, Dictionary<string, PackEntry> entries) => (this.handle, this.entries) = (handle, entries);

    /// <exception cref="IOException">The file can't be read.</exception>
    /// <exception cref="InvalidDataException">It is no pack, or not a whole one.</exception>
    public static Pack Open(string file)
    {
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

    /// <summary>The caller closes it.</summary>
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
