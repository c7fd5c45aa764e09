using System.Text;
using Tivane.Engine;
using Tivane.Studio;
using Tivane.Studio.Speech;

namespace Tivane.ContentBuilder;

/// <summary>
/// Generates the voices for a story or radio show, and keeps them in files. So after a change, only the changed lines are generated again.
/// </summary>
/// <param name="folder">Folder that keeps the generated voices between builds.</param>
/// <param name="code">Hash of the code that generates voices.</param>
internal sealed class SpokenLines(string folder, string code)
{
    /// <summary>
    /// By how many decibels several idols who say a line together are louder than one. If their full volumes were added, the line would be
    /// startlingly loud and distorted.
    /// </summary>
    public const double TogetherDecibels = 2;

    /// <summary>
    /// Returns the sounds in the order of the lines. Lines with the same text count as spoken together, so each of them is made quieter.
    /// </summary>
    public IReadOnlyList<CueDraft> Say(IReadOnlyList<SpokenLine> lines)
    {
        Directory.CreateDirectory(folder);
        var voices = lines.CountBy(static line => line.Text).ToDictionary();
        var gains = lines.Select(line => voices[line.Text] is > 1 and var count ? TogetherDecibels - 10 * Math.Log10(count) : 0).ToArray();
        var files = lines.Zip(gains,
            (line, gain) => Path.Combine(folder,
                Fingerprint.Of(Encoding.UTF8.GetBytes($"{code} {line.Speaker} {line.Text}{(gain == 0 ? "" : $" {gain:0.0}")}")))).ToArray();
        var drafts = SideBySide.Do([.. lines.Zip(files, gains)], static line => Speak(line.First, line.Second, line.Third));
        foreach (var old in Directory.GetFiles(folder).Except(files)) File.Delete(old);
        return drafts;
    }

    internal static CueDraft Speak(SpokenLine line, string file, double gain)
    {
        if (File.Exists(file)) return Read(line.Cue, file);
        var draft = OpusPacker.Pack(line.Cue, Speech.Say(line).Wave.Scale(Decibels.ToGain(gain)), OpusPacker.Speech);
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
        // If an idol says the same words twice in a story, two threads may write this file at once. So each uses a temporary file of its own.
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
