using Tivane.Studio.Scores;

namespace Tivane.Studio.Speech;

/// <summary>A line that an idol says. The cue is the name of its sound in the game.</summary>
public sealed record SpokenLine(Speaker Speaker, string Cue, string Text)
{
    /// <summary>
    /// Parses a file with spoken lines: headings like "idol NUMBER NAME quality amount …", and below each of them indented lines like "NUMBER text".
    /// The name of a line's sound is 720, followed by the idol's number and the line's.
    /// </summary>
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
