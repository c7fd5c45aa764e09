using System.Buffers.Binary;
using K4os.Compression.LZ4;

namespace QIR.CORVANTE;

/// <summary>One LZ4 block behind its full length and its stored length; what LZ4 can't shrink is stored as it is.</summary>
public static class Lz4Wrap
{
    private const int HeaderLength = 8;

    /// <summary>The most that a byte of an LZ4 block can stand for: a header that claims more is a trap or damaged.</summary>
    private const int MostGrowth = 255;

    public static byte[] Wrap(byte[] bytes)
    {
        var wrapped = new byte[HeaderLength + bytes.Length];
        // Into a buffer of the full length: what doesn't fit gives no length at all.
        var stored = bytes.Length > 0 ? LZ4Codec.Encode(bytes, wrapped.AsSpan(HeaderLength)) : 0;
        if (stored <= 0 || stored >= bytes.Length)
        {
            stored = bytes.Length;
            bytes.CopyTo(wrapped, HeaderLength);
        }
        BinaryPrimitives.WriteInt32LittleEndian(wrapped, bytes.Length);
        BinaryPrimitives.WriteInt32LittleEndian(wrapped.AsSpan(4), stored);
        return wrapped[..(HeaderLength + stored)];
    }

    /// <exception cref="InvalidDataException">The bytes are no such wrap, or damaged.</exception>
    public static byte[] Unwrap(byte[] bytes)
    {
        if (bytes.Length < HeaderLength) throw new InvalidDataException("The wrap is shorter than its header.");
        var full = BinaryPrimitives.ReadInt32LittleEndian(bytes);
        var stored = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(4));
        if (full < 0 || stored < 0 || stored > bytes.Length - HeaderLength) throw new InvalidDataException("The wrap's header promises more than there is.");
        var payload = bytes.AsSpan(HeaderLength, stored);
        if (stored >= full) return payload.ToArray();
        if (full > (long)stored * MostGrowth) throw new InvalidDataException("The wrap's header promises more than its data can hold.");
        var unwrapped = new byte[full];
        return LZ4Codec.Decode(payload, unwrapped) == full ? unwrapped : throw new InvalidDataException("The wrapped data is damaged.");
    }
}
