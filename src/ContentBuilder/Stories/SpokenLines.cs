using System.Text;
using Tivane.Engine;
using Tivane.Studio.Speech;

namespace Tivane.ContentBuilder;

/// <summary>Keeps the lines of a story as they were spoken, so that a change of one of them takes no longer than that one.</summary>
internal sealed class SpokenLines(string folder)
{
    /// <summary>In the order in which they are given, whoever finishes first.</summary>
    public IReadOnlyList<CueDraft> Say(IReadOnlyList<SpokenLine> lines)
    {
        Directory.CreateDirectory(folder);
        var files = lines.Select(line => Path.Combine(folder, Fingerprint.Of(Encoding.UTF8.GetBytes($"{SoundJobs.Code} {line.Speaker} {line.Text}")))).ToArray();
        CueDraft[] drafts = [.. lines.Zip(files).AsParallel().AsOrdered().WithMergeOptions(ParallelMergeOptions.FullyBuffered).Select(static pair => Say(pair.First, pair.Second))];
        foreach (var old in Directory.GetFiles(folder).Except(files)) File.Delete(old);
        return drafts;
    }

    private static CueDraft Say(SpokenLine line, string file)
    {
        if (File.Exists(file)) return Read(line.Cue, file);
        var draft = OpusPacker.Pack(line.Cue, Speech.Say(line).Wave, OpusPacker.Speech);
        Write(draft, file);
        return draft;
    }

    private static CueDraft Read(string cue, string file)
    {
        using var reader = new BinaryReader(File.OpenRead(file));
        var (frames, skip, packets) = (reader.ReadInt32(), reader.ReadInt32(), new byte[reader.ReadInt32()][]);
        for (var i = 0; i < packets.Length; i++) packets[i] = reader.ReadBytes(reader.ReadInt32());
        return new(cue, frames) { Skip = skip, Packets = packets };
    }

    private static void Write(CueDraft draft, string file)
    {
        // Two idols may say the same at the same moment.
        var part = $"{file}.{draft.Name}";
        using (var writer = new BinaryWriter(File.Create(part)))
        {
            writer.Write(draft.Frames);
            writer.Write(draft.Skip);
            writer.Write(draft.Packets.Count);
            foreach (var packet in draft.Packets)
            {
                writer.Write(packet.Length);
                writer.Write(packet);
            }
        }
        File.Move(part, file, overwrite: true);
    }
}
