using Tivane.Art.Text;

namespace Tivane.ContentBuilder;

/// <summary>What is said in a show of the radio.</summary>
/// <param name="Id">The show's in the server's table.</param>
internal sealed record RadioTalk(SourceFile Source, string Id, IReadOnlyList<RadioTalk.Line> Lines)
{
    private const string Letter = "letter", LetterEnds = "letter ends";

    /// <summary>Reads "Hinori: …" line by line. Between "letter" and "letter ends" stands what only the one hears whose letter was chosen.</summary>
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
        if (isForWriter) problems.Add(source.Wrong(number, $"Write '{LetterEnds}' where all listeners hear it again."));
        return new(source, id, lines);
    }

    private static Line ReadLine(string text, string number, bool isForWriter)
    {
        if (text.Split(':', 2) is not [var name, var words]) throw new StoryMistake($"Write who says it: Hinori: Hello! Or '{Letter}' and '{LetterEnds}'.");
        var idol = Performer.Find(name) ?? throw StoryMistake.Unknown("idol", name, Performer.All.Select(static idol => idol.Name));
        var voice = StoryReader.Say(idol, words) ?? throw new StoryMistake("Nothing can be heard of this.");
        return new($"730{idol.Id:00}{number}", idol.Id, words.Trim(), voice, isForWriter);
    }

    /// <param name="Cue">The speaker's number stands where the radio writes it.</param>
    /// <param name="Text">As it is read.</param>
    /// <param name="Voice">As it is spoken.</param>
    internal sealed record Line(string Cue, int Idol, string Text, string Voice, bool IsForWriter);
}
