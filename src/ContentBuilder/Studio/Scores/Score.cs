using Tivane.Studio.Instruments;

namespace Tivane.Studio.Scores;

/// <summary>A song as written.</summary>
public sealed class Score
{
    /// <summary>That of its file.</summary>
    public string Name { get; internal set; } = "";

    /// <summary>The name under which the game plays it.</summary>
    public string Cue { get; internal set; } = "";

    /// <summary>The names of the idols who sing what is written for a singer.</summary>
    public IReadOnlyList<string> Singers { get; internal set; } = [];

    /// <summary>Where they are written.</summary>
    public int SingersLine { get; internal set; }

    public double Tempo { get; internal set; } = 120;
    public int Home { get; internal set; } = 60;

    /// <summary>Where the second of two sixteenths falls: 0.5 is even, 0.6 sways.</summary>
    public double Swing { get; internal set; } = 0.5;

    /// <summary>A loop has no silence at its end and runs on into its beginning.</summary>
    public bool Loops { get; internal set; }

    public Dictionary<string, Part> Parts { get; } = [];
    public List<Section> Form { get; } = [];

    /// <summary>One that the lead sings. An intro may look like a chorus on stage, but only hints at it.</summary>
    public bool IsSungChorus(Section section) =>
        section.Stage == Stage.Chorus && Parts.Values.FirstOrDefault(static part => Band.IsVoice(part.Instrument)) is { } lead
            && section.Tunes.ContainsKey(lead.Name);
}

/// <summary>A player of the band and its place in the mix.</summary>
public sealed record Part(string Name, string Instrument)
{
    /// <summary>Loudness in decibels against the lead voice.</summary>
    public double Level { get; init; } = -10;

    /// <summary>-1 is left, 1 is right.</summary>
    public double Pan { get; init; }

    /// <summary>Shares sent to the reverb and to the echo.</summary>
    public double Space { get; init; } = 0.15;
    public double Echo { get; init; }

    /// <summary>How far the kick drum pushes this part down, from 0 to 1.</summary>
    public double Duck { get; init; }

    public int Octave { get; init; }
}

/// <summary>What lights, monitors and dancers make of a section; the values are those of the monitor flags.</summary>
public enum Stage { Verse = 0x00, Rise = 0x10, Chorus = 0x20 }

public sealed class Section(string name)
{
    /// <summary>Takes over all that another section plays.</summary>
    public Section(string name, Section model) : this(name)
    {
        (Stage, Dynamics, Chords, Singers) = (model.Stage, model.Dynamics, model.Chords, model.Singers);
        (Tunes, Rhythms, Beats, Harmonies, Levels) =
            (new(model.Tunes), new(model.Rhythms), new(model.Beats), new(model.Harmonies), new(model.Levels));
    }

    public string Name { get; } = name;

    /// <summary>Where it is written.</summary>
    public int Line { get; internal init; }
    public Stage Stage { get; internal set; }

    /// <summary>Semitones by which the song moves up from here on.</summary>
    public int Lift { get; internal set; }

    /// <summary>Force at the start and at the end.</summary>
    public (double From, double To) Dynamics { get; internal set; } = (0.75, 0.75);

    /// <summary>How loud parts are here, where that is not their usual level.</summary>
    public Dictionary<string, double> Levels { get; } = [];

    /// <summary>The chords of each bar, which share it evenly.</summary>
    public List<Chord[]> Chords { get; internal set; } = [];

    /// <summary>Who sings each bar, from the first one again after the last; nobody named means all who sing the song.</summary>
    public List<string?> Singers { get; internal set; } = [];

    public Dictionary<string, Tune> Tunes { get; } = [];
    public Dictionary<string, List<Rhythm>> Rhythms { get; } = [];
    public Dictionary<string, List<Beat>> Beats { get; } = [];

    /// <summary>Parts that sing along with another: the part followed and the distance in steps of the key.</summary>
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

/// <summary>One bar of drums: the strokes of each drum.</summary>
public sealed class Beat
{
    public Dictionary<string, Rhythm> Drums { get; } = [];
}
