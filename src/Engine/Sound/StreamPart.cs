namespace Tivane.Engine;

/// <summary>The part of a stream from an offset to its end, with the offset as position 0.</summary>
internal sealed class StreamPart(Stream whole, long start) : Stream
{
    /// <summary>Whether the position of the whole stream has been set. The first read or seek does that, not the constructor.</summary>
    private bool isPositioned;

    public override bool CanRead => true;
    public override bool CanSeek => true;
    public override bool CanWrite => false;
    public override long Length => whole.Length - start;

    public override long Position
    {
        get => isPositioned ? whole.Position - start : 0;
        set
        {
            whole.Position = start + value;
            isPositioned = true;
        }
    }

    public override int Read(Span<byte> buffer)
    {
        if (!isPositioned) Position = 0;
        return whole.Read(buffer);
    }

    public override int Read(byte[] buffer, int offset, int count) => Read(buffer.AsSpan(offset, count));

    public override long Seek(long offset, SeekOrigin origin) => Position = origin switch
    {
        SeekOrigin.Begin => offset,
        SeekOrigin.Current => Position + offset,
        _ => Length + offset,
    };

    public override void Flush() { }

    public override void SetLength(long value) => throw new NotSupportedException();

    public override void Write(byte[] buffer, int offset, int count) => throw new NotSupportedException();

    protected override void Dispose(bool disposing)
    {
        if (disposing) whole.Dispose();
        base.Dispose(disposing);
    }
}
