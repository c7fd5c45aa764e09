using System.Collections.Concurrent;
using Concentus;

namespace Tivane.Engine;

/// <summary>A sound in Opus format, which is decoded while it plays.</summary>
internal sealed class OpusClip : AudioClip
{
    /// <summary>Frames in each Opus packet: 20 ms.</summary>
    public const int PacketFrames = Sound.Rate / 50;

    /// <summary>
    /// Number of packets to decode before the wanted position after a jump. Only then does the decoder give the same samples as without the jump.
    /// </summary>
    public const int WarmUp = 4;

    private readonly Func<Stream> open;
    private readonly int[] ends;
    private readonly int skip;
    private readonly int longest;

    /// <param name="frames">Length of the sound.</param>
    /// <param name="skip">Number of frames that the Opus encoder has added before the sound. They are skipped after decoding.</param>
    /// <param name="sizes">Size of each packet in bytes.</param>
    /// <param name="open">Opens a stream of all packets, one directly after another. Called each time the sound is played.</param>
    public OpusClip(int frames, int skip, ReadOnlySpan<ushort> sizes, Func<Stream> open)
    {
        (Frames, this.skip, this.open) = (frames, skip, open);
        ends = new int[sizes.Length];
        for (int i = 0, end = 0; i < ends.Length; i++)
        {
            ends[i] = end += sizes[i];
            longest = Math.Max(longest, sizes[i]);
        }
    }

    internal override IClipReader Open() => new Reader(this);

    private sealed class Reader(OpusClip clip) : IClipReader
    {
        /// <summary>
        /// Sizes in sound frames (48,000 per second). The buffer has space for <c>Capacity</c> decoded frames. When it is full, all but the last
        /// <c>Kept</c> frames are dropped. Reading may go back by that much without restarting the decoder. This is slightly more
        /// than a <see cref="Voice"/> writes in advance, because the voice reads these frames again after each change of volume.
        /// </summary>
        private const int Kept = Sound.Rate * 9 / 20, Capacity = Sound.Rate * 3 / 5;

        /// <summary>
        /// Buffers of closed readers, to be used again. Otherwise the many voices of a song would fill the memory with buffers that wait for garbage
        /// collection.
        /// </summary>
        private static readonly ConcurrentBag<float[]> unused = [];

        private readonly Stream packets = clip.open();
        private readonly IOpusDecoder decoder = OpusCodecFactory.CreateDecoder(Sound.Rate, 2);
        private readonly byte[] packet = new byte[clip.longest];
        private float[] unpacked = unused.TryTake(out var kept) ? kept : new float[Capacity * 2];
        private int next;
        private int first;
        private int last;

        public int Read(int from, Span<float> into)
        {
            if (from >= clip.Frames) return 0;
            var place = from + clip.skip;
            if (place < first || place > last + PacketFrames) Seek(place);
            while (last <= place)
                if (!Unpack()) return 0;
            var count = Math.Min(Math.Min(into.Length / 2, last - place), clip.Frames - from);
            unpacked.AsSpan((place - first) * 2, count * 2).CopyTo(into);
            return count;
        }

        public void Dispose()
        {
            packets.Dispose();
            decoder.Dispose();
            if (unpacked.Length > 0) unused.Add(unpacked);
            unpacked = [];
        }

        private void Seek(int place)
        {
            next = Math.Max(0, place / PacketFrames - WarmUp);
            first = last = next * PacketFrames;
            packets.Position = next == 0 ? 0 : clip.ends[next - 1];
            decoder.ResetState();
        }

        private bool Unpack()
        {
            if (next >= clip.ends.Length) return false;
            if (last - first + PacketFrames > Capacity) DropOld();
            var size = clip.ends[next] - (next == 0 ? 0 : clip.ends[next - 1]);
            packets.ReadExactly(packet, 0, size);
            next++;
            var count = decoder.Decode(packet.AsSpan(0, size), unpacked.AsSpan((last - first) * 2), PacketFrames, false);
            last += count;
            return count > 0;
        }

        private void DropOld()
        {
            var gone = last - first - Kept;
            unpacked.AsSpan(gone * 2, Kept * 2).CopyTo(unpacked);
            first += gone;
        }
    }
}
