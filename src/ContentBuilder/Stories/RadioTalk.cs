using Tivane.Art.Text;

namespace Tivane.ContentBuilder;

/// <summary>The spoken lines of a radio show.</summary>
/// <param name="Id">Number of the show in the server's table of radio shows.</param>
internal sealed record RadioTalk(SourceFile Source, string Id, IReadOnlyList<RadioTalk.Line> Lines)
{
    private const string Letter = "letter", LetterEnds = "letter ends";

    /// <summary>
    /// Parses a radio show, whose lines look like "Hinori: …". Lines between "letter" and "letter ends" are played only for players who have written
    /// a letter to the show.
    /// </summary>
    public static RadioTalk Read(SourceFile source, ICollection<Problem> problems)
    {
        var id = NumberCheck.NumberOf(source);
        var (lines, number, isForWriter) = (new List<Line>(), 0, false);
        foreach (var written in source.Text.ReplaceLineEndings("\n").Split('\n'))
        {
            number++;
            if (written.Trim() is not { Length: > 0 } text || Words.IsRemark(text)) continue;
            try
            {
                if (text is Letter or LetterEnds) isForWriter = text == Letter;
                else lines.Add(ReadLine(text, $"{id.PadLeft(2, '0')}{lines.Count + 1:00}", isForWriter));
            }
            catch (StoryMistake mistake)
            {
                problems.Add(source.Wrong(number, mistake.Message));
            }
        }
        if (isForWriter)
            problems.Add(source.Wrong(number, $"The lines for players who have written a letter have no end; write '{LetterEnds}' below the last of them."));
        return new(source, id, lines);
    }

    private static Line ReadLine(string text, string number, bool isForWriter)
    {
        if (text.Split(':', 2) is not [var name, var words]) throw new StoryMistake($"Write who says it: Hinori: Hello! Or '{Letter}' and '{LetterEnds}'.");
        var idol = Performer.Find(name) ?? throw StoryMistake.Unknown("idol", name, Performer.All.Select(static idol => idol.Name));
        var voice = StoryReader.Say(idol, words) ?? throw new StoryMistake("This line contains nothing that a voice can say.");
        return new($"730{idol.Id:00}{number}", idol.Id, words.Trim(), voice, isForWriter);
    }

    /// <param name="Cue">Name of the line's sound. Its fourth and fifth digits are the speaker's id, which the radio screen reads from there.</param>
    /// <param name="Text">The line as the player reads it.</param>
    /// <param name="Voice">The line as the voice says it, without signs that can't be spoken.</param>
    internal sealed record Line(string Cue, int Idol, string Text, string Voice, bool IsForWriter);
}
