using Tivane.Studio.Scores;

namespace Tivane.Studio.Speech;

/// <summary>A line that an idol says, and the cue under which the game plays it.</summary>
public sealed record SpokenLine(Speaker Speaker, string Cue, string Text)
{
    /// <summary>Reads "idol NUMBER NAME quality amount …" with indented lines "NUMBER text" below; the cue is 720, the idol and the number.</summary>
    public static List<SpokenLine> Read(string name, IEnumerable<string> text)
    {
        var lines = new List<SpokenLine>();
        Speaker? speaker = null;
        ScoreError.ReadAll(SourceLine.Read(name, text), line =>
        {
            if (!line.Indented)
                speaker = line.First == "idol" && line.Words.Length > 2 ? Speaker.Read(line) : throw line.Error("Write 'idol NUMBER NAME' and her qualities.");
            else if (speaker is null) throw line.Error("A spoken line must stand below its idol.");
            else lines.Add(new(speaker, $"720{speaker.Idol:00}{line.First}", line.Text));
        });
        return lines;
    }
}
