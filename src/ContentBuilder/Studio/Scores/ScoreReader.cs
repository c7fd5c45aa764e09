/*
 * Turns the lines of a song file into a finished score. Unindented lines go to AddHeading, which
 * stores simple values at once or, for a beat or section, leaves a delegate in addToHeading that
 * receives the indented lines below. Names are looked up while a line is read, so rhythms, beats,
 * parts and model sections must stand above the lines that use them. Finish runs only after all
 * lines were read without a mistake, and checks what depends on several of them.
 */
using Tivane.Studio.Instruments;
using Tivane.Studio.Voices;

namespace Tivane.Studio.Scores;

/// <summary>Parses a song from its text file.</summary>
public sealed class ScoreReader
{
    private readonly Score score = new();
    /// <summary>
    /// "rest" is defined from the start, here and among the beats, so a section can name a silent
    /// bar without declaring it.
    /// </summary>
    private readonly Dictionary<string, Rhythm> rhythms = new() { ["rest"] = Rhythm.Rest };
    private readonly Dictionary<string, Beat> beats = new() { ["rest"] = new() };
    private readonly Dictionary<string, Section> sections = [];
    /// <summary>
    /// Kept as whole lines, because Finish checks them last and still needs their position for its
    /// errors.
    /// </summary>
    private SourceLine? form, cue;

    /// <summary>Reads an indented line that belongs to the last heading. Null if that heading can't have any.</summary>
    private Action<SourceLine>? addToHeading;

    public static Score Read(string file) => Read(Path.GetFileName(file), File.ReadLines(file));

    public static Score Read(string name, IEnumerable<string> lines)
    {
        var reader = new ScoreReader();
        ScoreError.ReadAll(SourceLine.Read(name, lines), line =>
        {
            if (!line.Indented) reader.AddHeading(line);
            else if (reader.addToHeading is { } add) add(line);
            else throw line.Error("An indented line must stand below a beat or a section.");
        });
        return reader.Finish(name);
    }

    private void AddHeading(SourceLine line)
    {
        // Without this reset, an indented line below a heading such as tempo would be added to the
        // beat or section before it.
        addToHeading = null;
        if (line.Words.Length < 2) throw line.Error($"'{line.First}' needs a value.");
        if (line.Words.Length > 2 && line.First is "cue" or "tempo" or "swing" or "key")
            throw line.Error($"'{line.First}' takes one value, not '{line.Text}'.");
        switch (line.First)
        {
            case "cue": (cue, score.Cue) = (line, line.Text); break;
            // Drops "and" and repeated names, so "singer A and B" gives A and B.
            case "singer": (score.Singers, score.SingersLine) = ([.. line.Rest.Where(static word => word != "and").Distinct()], line.Number); break;
            case "tempo": score.Tempo = line.Amount(line.Words[1]); break;
            case "swing": score.Swing = line.Amount(line.Words[1]); break;
            case "key": score.Home = Scale.Home(line.Words[1]) ?? throw line.Error($"'{line.Words[1]}' is not a key; write C, F# or Bb."); break;
            // Only remembers the names, since the sections may follow further down. A last word
            // "loop" is a switch, which Finish leaves out of the list.
            case "form": form = line; score.Loops = line.Words[^1] == "loop"; break;
            case "part": AddPart(line); break;
            case "rhythm": rhythms[line.Words[1]] = Rhythm.Read(line, line.Rest[1..]); break;
            // The beat is registered while still empty; the indented lines then fill this same
            // object.
            case "beat": StartBeat(beats[line.Words[1]] = new()); break;
            case "section": StartSection(line); break;
            default: throw line.Error($"'{line.First}' is unknown; expected cue, singer, tempo, key, swing, form, part, rhythm, beat or section.");
        }
    }

    private void AddPart(SourceLine line)
    {
        if (line.Words.Length < 3) throw line.Error("A part needs a name and an instrument.");
        // Called only for its error, which lists the known instruments; the result isn't needed.
        line.Pick(Band.Instruments, line.Words[2], "instrument");
        var part = new Part(line.Words[1], line.Words[2]);
        // Settings come in pairs after the name and the instrument, such as "level -6 pan 0.3";
        // those left out keep the defaults of Part.
        for (var i = 3; i + 1 < line.Words.Length; i += 2)
        {
            var amount = line.Amount(line.Words[i + 1]);
            part = line.Words[i] switch
            {
                "level" => part with { Level = amount },
                "pan" => part with { Pan = amount },
                "space" => part with { Space = amount },
                "echo" => part with { Echo = amount },
                "duck" => part with { Duck = amount },
                "octave" => part with { Octave = (int)amount },
                _ => throw line.Error($"'{line.Words[i]}' is unknown; expected level, pan, space, echo, duck or octave."),
            };
        }
        score.Parts[part.Name] = part;
    }

    private void StartBeat(Beat beat) => addToHeading = line =>
    {
        if (!Band.Drums.Contains(line.First)) throw line.Error($"There is no drum '{line.First}'. There are: {string.Join(", ", Band.Drums)}.");
        beat.Drums[line.First] = Rhythm.Read(line, line.Rest);
    };

    private void StartSection(SourceLine line)
    {
        // "like" copies the model as it is at this moment. Lift isn't copied, because it already
        // acts on all later sections.
        var section = line.Words switch
        {
            [_, var name] => new Section(name) { Line = line.Number },
            [_, var name, "like", var model] => new Section(name, line.Pick(sections, model, "section above")) { Line = line.Number },
            _ => throw line.Error("Write 'section Name' or 'section Name like Other'."),
        };
        sections[section.Name] = section;
        // Each section gets a reader of its own, which must begin without any memory of lines read
        // for other sections.
        addToHeading = new SectionReader(section, score, rhythms, beats).Add;
    }

    private Score Finish(string name)
    {
        score.Name = Path.GetFileNameWithoutExtension(name);
        if (form is null) throw new ScoreError(name, 1, "The song needs a line 'form' that lists its sections.");
        // A section that is listed twice is added twice as the same object, so a change to one
        // occurrence would change both. Sections that the form doesn't list are not checked.
        foreach (var sectionName in form.Rest.Where(word => word != "loop"))
        {
            var section = form.Pick(sections, sectionName, "section");
            // Tunes may span several lines, so their bars can only be compared with the chords
            // once the section is complete.
            foreach (var (part, tune) in section.Tunes)
                if (tune.Bars != section.Chords.Count)
                    throw new ScoreError(name, section.Line,
                        $"In section {sectionName}, {part} has {tune.Bars} bars but the chords have {section.Chords.Count}; write as many of both.");
            score.Form.Add(section);
        }
        if (cue is null)
            throw new ScoreError(name, 1, "The song needs a line 'cue' with the name by which the game plays it, such as LiveMusic/610000007.");
        // The suggestion keeps what follows the last slash: for a song that doesn't loop, "Bgm/x"
        // leads to "LiveMusic/x".
        if (!score.Cue.StartsWith(score.Loops ? "Bgm/" : "LiveMusic/", StringComparison.Ordinal))
            throw cue.Error($"The game doesn't find this cue; write {(score.Loops ? "Bgm" : "LiveMusic")}/{score.Cue.Split('/')[^1]}.");
        if (score.Singers.Count == 0 && score.Parts.Values.Any(static part => Band.Instruments[part.Instrument] is Soloists))
            throw new ScoreError(name, 1, "The song has no singer; write 'singer' and an idol's name.");
        if (!score.Loops && !score.Form.Exists(score.IsSungChorus))
            throw form.Error("The song has no sung chorus: give a section 'stage chorus', and a tune to the first part that sings. The song's preview begins there.");
        return score;
    }
}
