using Tivane.Studio.Instruments;

namespace Tivane.Studio.Scores;

/// <summary>A song as its file describes it.</summary>
public sealed class Score
{
    /// <summary>Name of the song's file, without the extension.</summary>
    public string Name { get; internal set; } = "";

    /// <summary>Name of the sound by which the game plays the song.</summary>
    public string Cue { get; internal set; } = "";

    /// <summary>First names of the idols who sing the song.</summary>
    public IReadOnlyList<string> Singers { get; internal set; } = [];

    /// <summary>Line of the file that names the singers, for error messages.</summary>
    public int SingersLine { get; internal set; }

    /// <summary>Beats per minute.</summary>
    public double Tempo { get; internal set; } = 120;

    /// <summary>The tonic of the song's key, as a MIDI note number.</summary>
    public int Home { get; internal set; } = 60;

    /// <summary>
    /// Where the second of two sixteenth notes begins, as a share of their common length: at 0.5 the rhythm is even, at 0.6 it swings.
    /// </summary>
    public double Swing { get; internal set; } = 0.5;

    /// <summary>
    /// Whether the music plays in a loop, in menus and stories. Then its end continues into its beginning, without silence. All other songs are
    /// played on stage.
    /// </summary>
    public bool Loops { get; internal set; }

    /// <summary>
    /// All parts by their names, in the order of the song file. The first one that has a tune in a section plays the melody there, which charts
    /// follow.
    /// </summary>
    public Dictionary<string, Part> Parts { get; } = [];
    public List<Section> Form { get; } = [];

    /// <summary>
    /// Whether the section is a chorus in which the lead voice sings. An intro can have the stage effects of a chorus, too, but isn't sung.
    /// </summary>
    public bool IsSungChorus(Section section) =>
        section.Stage == Stage.Chorus && Parts.Values.FirstOrDefault(static part => Band.IsVoice(part.Instrument)) is { } lead
            && section.Tunes.ContainsKey(lead.Name);
}

/// <summary>An instrument or voice of the song, with its settings for the mix.</summary>
public sealed record Part(string Name, string Instrument)
{
    /// <summary>Loudness in decibels, relative to the lead voice.</summary>
    public double Level { get; init; } = -10;

    /// <summary>Stereo position from -1 (left) to 1 (right).</summary>
    public double Pan { get; init; }

    /// <summary>Share of the sound that gets reverberation. <see cref="Echo"/> is the share that gets an echo.</summary>
    public double Space { get; init; } = 0.15;
    public double Echo { get; init; }

    /// <summary>How much each stroke of the kick drum lowers the volume of this part, from 0 to 1.</summary>
    public double Duck { get; init; }

    /// <summary>Octaves by which the part is raised.</summary>
    public int Octave { get; init; }
}

/// <summary>
/// Which lights, monitor films and dance motions a section of a song gets. The values are part of the codes that control the monitors.
/// </summary>
public enum Stage { Verse = 0x00, Rise = 0x10, Chorus = 0x20 }

public sealed class Section(string name)
{
    /// <summary>Creates a section that plays the same as another one, until lines of its own change that.</summary>
    public Section(string name, Section model) : this(name)
    {
        (Stage, Dynamics, Chords, Singers) = (model.Stage, model.Dynamics, model.Chords, model.Singers);
        (Tunes, Rhythms, Beats, Harmonies, Levels) =
            (new(model.Tunes), new(model.Rhythms), new(model.Beats), new(model.Harmonies), new(model.Levels));
    }

    public string Name { get; } = name;

    /// <summary>Line of the file in which the section begins, for error messages.</summary>
    public int Line { get; internal init; }
    public Stage Stage { get; internal set; }

    /// <summary>Semitones by which this section and all later ones are raised.</summary>
    public int Lift { get; internal set; }

    /// <summary>Force of the notes at the beginning and at the end of the section, from 0 to 1.</summary>
    public (double From, double To) Dynamics { get; internal set; } = (0.75, 0.75);

    /// <summary>Loudness of those parts that have another level in this section than in the rest of the song.</summary>
    public Dictionary<string, double> Levels { get; } = [];

    /// <summary>The chords of each bar. If a bar has several, they have equal lengths.</summary>
    public List<Chord[]> Chords { get; internal set; } = [];

    /// <summary>Name of the singer for each bar; null means all singers. After the last entry, the list starts again.</summary>
    public List<string?> Singers { get; internal set; } = [];

    public Dictionary<string, Tune> Tunes { get; } = [];
    public Dictionary<string, List<Rhythm>> Rhythms { get; } = [];
    public Dictionary<string, List<Beat>> Beats { get; } = [];

    /// <summary>Parts that follow the melody of another part: the name of that part, and the distance in steps of the scale.</summary>
    public Dictionary<string, (string Lead, int Steps)> Harmonies { get; } = [];

    internal void Silence(string part)
    {
        Tunes.Remove(part);
        Rhythms.Remove(part);
        Beats.Remove(part);
        Harmonies.Remove(part);
    }

    public string? SingerAt(double bar) => Singers.Count == 0 ? null : Singers[(int)(bar + 1e-6) % Singers.Count];

    public Chord ChordAt(double bar)
    {
        var chords = Chords[Math.Clamp((int)(bar + 1e-6), 0, Chords.Count - 1)];
        return chords[Math.Clamp((int)((bar + 1e-6) % 1 * chords.Length), 0, chords.Length - 1)];
    }
}

/// <summary>One bar of drums, with a rhythm for each drum.</summary>
public sealed class Beat
{
    public Dictionary<string, Rhythm> Drums { get; } = [];
}
