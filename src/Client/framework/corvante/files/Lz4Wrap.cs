using System.Buffers.Binary;
using K4os.Compression.LZ4;

namespace QIR.CORVANTE;

/// <summary>
/// Compresses data to one LZ4 block, preceded by the original length and the stored length. Data that LZ4 can't shrink is stored uncompressed.
/// </summary>
public static class Lz4Wrap
{
    private const int HeaderLength = 8;

    /// <summary>The most bytes that one byte of an LZ4 block can expand to. A header that claims more is damaged or malicious.</summary>
    private const int MaxExpansion = 255;

    public static byte[] Wrap(byte[] bytes)
    {
        var wrapped = new byte[HeaderLength + bytes.Length];
        // The output buffer is only as long as the input. When the compressed data doesn't fit into it, the encoder returns no valid length.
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

    /// <exception cref="InvalidDataException">The bytes are damaged, or were not made by <see cref="Wrap"/>.</exception>
    public static byte[] Unwrap(byte[] bytes)
    {
        if (bytes.Length < HeaderLength) throw new InvalidDataException("The data is shorter than its header.");
        var full = BinaryPrimitives.ReadInt32LittleEndian(bytes);
        var stored = BinaryPrimitives.ReadInt32LittleEndian(bytes.AsSpan(4));
        if (full < 0 || stored < 0 || stored > bytes.Length - HeaderLength) throw new InvalidDataException("The stored length exceeds the data.");
        var payload = bytes.AsSpan(HeaderLength, stored);
        if (stored >= full) return payload.ToArray();
        if (full > (long)stored * MaxExpansion) throw new InvalidDataException("The header gives an original length that the stored data can't expand to.");
        var unwrapped = new byte[full];
        return LZ4Codec.Decode(payload, unwrapped) == full ? unwrapped : throw new InvalidDataException("The compressed data is damaged.");
    }
}
