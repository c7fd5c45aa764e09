using System.Runtime.InteropServices;
using System.Text;

namespace Tivane.Engine;

/// <summary>
/// A file of named sounds (cues). Short ones are stored as plain samples, long ones as Opus packets that are decoded while the cue plays. The samples
/// and packets are in this file or in a separate stream file beside it.
/// </summary>
public sealed class CueSheet
{
    /// <summary>
    /// Version of the file format. Has to be increased with every change of the format, so that old files are rejected and not misread.
    /// </summary>
    internal const byte Version = 1;

    private const uint Mark = 0x455543 | Version << 24; // Magic number of the file: "CUE", and the version as the highest byte.

    private readonly Dictionary<string, AudioClip> cues = [];

    private CueSheet() { }

    /// <summary>Names of all cues, in the order of the file.</summary>
    public IReadOnlyCollection<string> CueNames => cues.Keys;

    public AudioClip? Find(string cueName) => cues.GetValueOrDefault(cueName);

    /// <summary>Returns a cue's length in milliseconds, or 0 if the sheet has no cue of this name.</summary>
    public long LengthOf(string cueName) => Find(cueName)?.Frames * 1000L / Sound.Rate ?? 0;

    /// <summary>
    /// Decodes a cue completely on a background thread and keeps the samples. Playing it then allocates nothing, so it causes no garbage collection.
    /// </summary>
    public void Decode(string cueName)
    {
        if (Find(cueName) is not { } clip) return;
        Game.Jobs.Run(clip.Decode).Done += job =>
        {
            // Done is raised on the main thread, so the dictionary needs no lock.
            if (job.Error is null) cues[cueName] = job.Result;
        };
    }

    /// <param name="name">The file's path, for error messages.</param>
    /// <param name="bytes">The file's content.</param>
    /// <param name="openStream">Opens the stream file that belongs to this sheet. Null if there is none.</param>
    /// <exception cref="InvalidDataException">The file is not a cue sheet of this version, or is damaged.</exception>
    public static CueSheet Read(string name, byte[] bytes, Func<Stream>? openStream = null)
    {
        try
        {
            return ReadWhole(name, bytes, openStream);
        }
        catch (Exception exception) when (exception is EndOfStreamException or ArgumentException or ArithmeticException or FormatException)
        {
            throw new InvalidDataException($"The cue sheet '{name}' is damaged: {exception.Message}");
        }
    }

    internal static byte[] Write(IEnumerable<CueDraft> drafts, Stream? streamFile)
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream, Encoding.UTF8);
        var all = drafts.ToList();
        writer.Write(Mark);
        writer.Write(all.Count);
        foreach (var draft in all)
        {
            writer.Write(draft.Name);
            writer.Write(draft.Frames);
            writer.Write(draft.Skip);
            writer.Write((byte)draft.Channels);
            writer.Write(draft.Packets.Count);
            foreach (var packet in draft.Packets) writer.Write((ushort)packet.Length);
            writer.Write(streamFile is null ? -1 : (int)streamFile.Position);
            var target = streamFile ?? stream;
            if (streamFile is null) writer.Write(draft.Samples.Length * sizeof(short) + draft.Packets.Sum(static packet => packet.Length));
            target.Write(MemoryMarshal.AsBytes<short>(draft.Samples));
            foreach (var packet in draft.Packets) target.Write(packet);
        }
        return stream.ToArray();
    }

    private static CueSheet ReadWhole(string name, byte[] bytes, Func<Stream>? openStream)
    {
        using var stream = new MemoryStream(bytes);
        using var reader = new BinaryReader(stream, Encoding.UTF8);
        if (reader.ReadUInt32() != Mark) throw new InvalidDataException($"'{name}' is no cue sheet of this version.");
        var sheet = new CueSheet();
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            var cueName = reader.ReadString();
            var (frames, skip, channels) = (reader.ReadInt32(), reader.ReadInt32(), reader.ReadByte());
            if (frames < 0 || skip < 0 || channels is not (1 or 2)) throw new InvalidDataException($"The cue sheet '{name}' is damaged at '{cueName}'.");
            var packets = reader.ReadInt32();
            if (packets > (stream.Length - stream.Position) / sizeof(ushort)) throw new EndOfStreamException();
            var sizes = new ushort[packets];
            for (var i = 0; i < sizes.Length; i++) sizes[i] = reader.ReadUInt16();
            var place = reader.ReadInt32();
            Func<Stream> open;
            if (place >= 0)
                open = () => new StreamPart(openStream?.Invoke() ?? throw new InvalidDataException($"'{name}' needs its stream file for '{cueName}'."), place);
            else
            {
                var size = reader.ReadInt32();
                var start = (int)stream.Position;
                if (start + size > bytes.Length) throw new EndOfStreamException();
                // Opus packets are copied out of the file's bytes. Otherwise the cue would keep the whole file in memory, including the samples of
                // other cues.
                open = packets > 0 ? Keep(bytes[start..(start + size)]) : () => new MemoryStream(bytes, start, size, writable: false);
                stream.Position += size;
            }
            sheet.cues[cueName] = sizes.Length > 0 ? new OpusClip(frames, skip, sizes, open) { Path = cueName } : ReadSamples(cueName, frames, channels, open);
        }
        return sheet;
    }

    /// <summary>
    /// Returns a function that opens the packets as a stream. A lambda in <see cref="ReadWhole"/> would also capture the variables of that method,
    /// and so keep the whole file in memory.
    /// </summary>
    private static Func<Stream> Keep(byte[] packets) => () => new MemoryStream(packets, writable: false);

    private static SampledClip ReadSamples(string cueName, int frames, int channels, Func<Stream> open)
    {
        var samples = new short[frames * channels];
        using var stream = open();
        stream.ReadExactly(MemoryMarshal.AsBytes(samples.AsSpan()));
        return new(samples, channels) { Path = cueName };
    }
}

/// <summary>A sound to be written into a cue sheet. Either <see cref="Samples"/> or <see cref="Packets"/> is filled.</summary>
internal sealed record CueDraft(string Name, int Frames)
{
    public int Channels { get; init; } = 2;
    public short[] Samples { get; init; } = [];

    /// <summary>Number of frames that the Opus encoder has added before the sound. They are skipped after decoding.</summary>
    public int Skip { get; init; }
    public IReadOnlyList<byte[]> Packets { get; init; } = [];
}
