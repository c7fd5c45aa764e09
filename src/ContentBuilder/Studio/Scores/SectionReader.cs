/*
 * Fills one section from its indented lines, which Add sorts by their first word; a word that
 * isn't a setting must be the name of a part. A section made with "like" still shares its chord
 * list, singer list and tunes with its model. Therefore the first line for chords or for a part
 * starts a new object, and only further lines add to it.
 */
using Tivane.Studio.Instruments;

namespace Tivane.Studio.Scores;

/// <summary>Parses the lines of one section of a song.</summary>
internal sealed class SectionReader(Section section, Score score, IReadOnlyDictionary<string, Rhythm> rhythms, IReadOnlyDictionary<string, Beat> beats)
{
    private static readonly Dictionary<string, double> Forces = new() { ["pp"] = 0.4, ["p"] = 0.5, ["mp"] = 0.62, ["mf"] = 0.75, ["f"] = 0.88, ["ff"] = 1 };
    private static readonly Dictionary<string, Stage> Stages = Enum.GetValues<Stage>().ToDictionary(stage => stage.ToString().ToLowerInvariant());

    private const string Everybody = "all";

    /// <summary>
    /// Names of the parts, and "chords", for which this section already had a line of its own.
    /// </summary>
    private readonly HashSet<string> begun = [];
    /// <summary>
    /// The tune that was read last. Lines with words go to it, even if lines for other things stand
    /// between.
    /// </summary>
    private Tune? tune;

    public void Add(SourceLine line)
    {
        if (line.Words.Length < 2) throw line.Error($"'{line.First}' needs a value.");
        switch (line.First)
        {
            case "stage": section.Stage = line.Pick(Stages, line.Words[1], "stage"); break;
            case "lift": section.Lift = (int)line.Amount(line.Words[1]); break;
            // With one word, both ends are the same: "mf" gives 0.75 throughout, while "p f" rises
            // from 0.5 to 0.88.
            case "dynamics": section.Dynamics = (line.Pick(Forces, line.Words[1], "force"), line.Pick(Forces, line.Words[^1], "force")); break;
            case "level": SetLevels(line); break;
            case "singer": section.Singers = [.. line.Rest.Select(name => FindSinger(line, name))]; break;
            case "chords": AddChords(line); break;
            case "words": (tune ?? throw line.Error("Words need a tune above them.")).AddWords(line); break;
            default: AddPart(line, line.Pick(score.Parts, line.First, "part")); break;
        }
    }

    private void SetLevels(SourceLine line)
    {
        // The count includes the word "level" itself, so complete pairs give an odd number: "level
        // piano -2 harp -6" has five words.
        if (line.Words.Length % 2 == 0) throw line.Error("Write each part with its level, such as 'level piano -2 harp -6'.");
        for (var i = 1; i < line.Words.Length; i += 2) section.Levels[line.Pick(score.Parts, line.Words[i], "part").Name] = line.Amount(line.Words[i + 1]);
    }

    private string? FindSinger(SourceLine line, string name) =>
        name == Everybody ? null : score.Singers.Contains(name) ? name
        : throw line.Error($"{name} does not sing this song; write {string.Join(", ", score.Singers)} or {Everybody}.");

    private void AddChords(SourceLine line)
    {
        // Assigns a new list instead of clearing the old one, which may belong to the model and
        // would be emptied there, too.
        if (begun.Add(line.First)) section.Chords = [];
        foreach (var bar in Tune.BarsOf(line))
            section.Chords.Add([.. bar.Select(name => Chord.Parse(name) ?? throw line.Error($"'{name}' is not a chord; write 1, 6m, 4maj7 or 5/7."))]);
    }

    /// <summary>
    /// The form of the line decides its kind. Further tune lines append bars, whereas another line
    /// of beats, rhythms or "follows" replaces the one before.
    /// </summary>
    private void AddPart(SourceLine line, Part part)
    {
        // If the section is a copy of another one, the first line for a part removes everything that was copied for that part.
        if (begun.Add(part.Name)) section.Silence(part.Name);

        // Even a tune of a single bar needs a bar line, as in "1 2 3 4 |"; BarsOf trims it at the
        // ends, so it adds no empty bar.
        if (line.Text.Contains('|'))
        {
            if (!section.Tunes.TryGetValue(part.Name, out tune)) section.Tunes[part.Name] = tune = new();
            tune.Add(line);
        }
        else if (line.Words[1] == "follows")
        {
            if (line.Words.Length != 4) throw line.Error("Write 'follows PART STEPS', such as 'follows voice -2'.");
            section.Harmonies[part.Name] = (line.Pick(score.Parts, line.Words[2], "part").Name, (int)line.Amount(line.Words[3]));
        }
        else if (Band.IsKit(part.Instrument)) section.Beats[part.Name] = [.. line.Rest.Select(name => line.Pick(beats, name, "beat"))];
        else section.Rhythms[part.Name] = [.. line.Rest.Select(name => line.Pick(rhythms, name, "rhythm"))];
    }
}
