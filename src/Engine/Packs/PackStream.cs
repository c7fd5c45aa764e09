/*
 * Maps positions in one entry to positions in the pack file, so each stream keeps its own position
 * while all share the pack's handle, which stays open until they are disposed.
 */
namespace Tivane.Engine;

/// <summary>Reads one file inside a pack.</summary>
internal sealed class PackStream(Pack pack, PackEntry entry) : Stream
{
    private bool isClosed;

    public override bool CanRead => !isClosed;

    public override bool CanSeek => !isClosed;

    public override bool CanWrite => false;

    public override long Length => entry.Length;

    public override long Position { get; set; }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override int Read(Span<byte> buffer)
    {
        ObjectDisposedException.ThrowIf(isClosed, this);
        var left = entry.Length - Position;
        if (left <= 0) return 0;
        // Without the cut, bytes of the next file would follow: at position 8 of 10, a buffer of 4
        // gets at most 2.
        var count = pack.Read(left < buffer.Length ? buffer[..(int)left] : buffer, entry.Start + Position);
        Position += count;
        return count;
    }

    /// <summary>
    /// The switch is evaluated before the addition, so -4 from the end gives Length - 4.
    /// </summary>
    public override long Seek(long offset, SeekOrigin origin) => Position = offset + origin switch
    {
        SeekOrigin.Current => Position,
        SeekOrigin.End => Length,
        _ => 0,
    };

    public override void Flush() { }

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        // A repeated Dispose must not release twice, or the pack could close while other streams
        // still read.
        if (disposing && !isClosed)
        {
            isClosed = true;
            pack.Release();
        }
        base.Dispose(disposing);
    }
}
