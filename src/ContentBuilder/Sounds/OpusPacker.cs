using Concentus;
using Concentus.Enums;
using Tivane.Engine;
using Tivane.Studio;

namespace Tivane.ContentBuilder;

/// <summary>Compresses sounds in the Opus format, for cue sheets.</summary>
internal static class OpusPacker
{
    /// <summary>Bitrate for music, in bits per second.</summary>
    public const int Music = 128_000;
    public const int Speech = 56_000;

    private const int PacketFrames = OpusClip.PacketFrames;

    /// <param name="loops">
    /// Whether the sound plays in a loop. Then its end is also encoded before its beginning, because the decoder would otherwise click at each
    /// repetition.
    /// </param>
    public static CueDraft Pack(string name, Wave wave, int bitrate, bool loops = false)
    {
        var samples = wave.Interleave();
        var encoder = OpusCodecFactory.CreateEncoder(Sound.Rate, 2, OpusApplication.OPUS_APPLICATION_AUDIO);
        encoder.Bitrate = bitrate;
        encoder.UseVBR = true;
        encoder.Complexity = 8;
        var before = loops ? OpusClip.WarmUp * PacketFrames : 0;
        var skip = encoder.Lookahead + before;
        var packets = new List<byte[]>();
        var (frame, packet) = (new float[PacketFrames * 2], new byte[4000]);
        for (var at = -before; at < wave.Length + encoder.Lookahead; at += PacketFrames)
        {
            for (var i = 0; i < PacketFrames; i++)
            {
                var place = loops ? (at + i + wave.Length) % wave.Length : at + i;
                (frame[2 * i], frame[2 * i + 1]) = place < wave.Length ? (samples[2 * place], samples[2 * place + 1]) : (0, 0);
            }
            packets.Add(packet[..encoder.Encode(frame, PacketFrames, packet, packet.Length)]);
        }
        return new(name, wave.Length) { Skip = skip, Packets = packets };
    }
}
