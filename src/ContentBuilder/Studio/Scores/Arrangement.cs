using Tivane.Studio.Instruments;

namespace Tivane.Studio.Scores;

/// <summary>All notes of a song with their times: what each part plays, and when each section begins.</summary>
public sealed class Arrangement
{
    private const int BeatsPerBar = 4;

    /// <summary>A section at one of its places in the song. Start and end are in seconds.</summary>
    /// <param name="Home">The tonic in this section, as a MIDI note number.</param>
    /// <param name="FirstBar">Number of bars before the section.</param>
    public sealed record Placed(Section Section, double Start, double End, int Home, int FirstBar)
    {
        /// <summary>Cuts this section out of the song's finished sound, or out of that of one part.</summary>
        public Wave In(Wave music) => music.Cut(Wave.Samples(Start), Wave.Samples(End - Start));
    }

    private readonly Random hand = new(7);

    public Arrangement(Score score)
    {
        Score = score;
        BarLength = BeatsPerBar * 60 / score.Tempo;
        var bar = 0;
        var home = score.Home;
        foreach (var section in score.Form)
        {
            home += section.Lift;
            Sections.Add(new(section, bar * BarLength, (bar + section.Chords.Count) * BarLength, home, bar));
            bar += section.Chords.Count;
        }
        End = bar * BarLength;
        foreach (var part in score.Parts.Values) Tracks[part.Name] = [.. Sections.SelectMany(place => Play(part, place)).OrderBy(note => note.Start)];
    }

    public Score Score { get; }
    public double BarLength { get; }
    public double End { get; }
    public List<Placed> Sections { get; } = [];
    public Dictionary<string, List<Note>> Tracks { get; } = [];

    /// <summary>The song's first sung chorus. The preview in the song selection begins there.</summary>
    public Placed Chorus => Sections.First(place => Score.IsSungChorus(place.Section));

    /// <summary>Converts a position in bars to seconds. With swing, every second sixteenth note comes a little later.</summary>
    private double Time(double bar)
    {
        var eighth = bar * BeatsPerBar * 2;
        var whole = Math.Floor(eighth + 1e-9);
        var rest = eighth - whole;
        var swayed = rest < 0.5 ? rest * 2 * Score.Swing : Score.Swing + (rest - 0.5) * 2 * (1 - Score.Swing);
        return (whole + swayed) / (BeatsPerBar * 2) * BarLength;
    }

    private IEnumerable<Note> Play(Part part, Placed place)
    {
        var section = place.Section;
        if (section.Tunes.TryGetValue(part.Name, out var tune)) return PlayTune(part, place, tune, 0);
        if (section.Harmonies.TryGetValue(part.Name, out var harmony) && section.Tunes.TryGetValue(harmony.Lead, out var lead))
            return PlayTune(part, place, lead, harmony.Steps);
        if (section.Beats.TryGetValue(part.Name, out var beats)) return PlayBeats(place, beats);
        return section.Rhythms.TryGetValue(part.Name, out var rhythms) ? PlayRhythms(part, place, rhythms) : [];
    }

    private IEnumerable<Note> PlayTune(Part part, Placed place, Tune tune, int steps) =>
        from tone in tune.Tones
        let pitch = steps == 0 ? tone.Semitones : Harmony.Beside(tone.Semitones, steps, place.Section.ChordAt(tone.Bar))
        select Sound(place, tone.Bar, tone.Length, place.Home + pitch + 12 * part.Octave, 1, tone.Word) with { Singer = place.Section.SingerAt(tone.Bar) };

    private IEnumerable<Note> PlayBeats(Placed place, List<Beat> beats) =>
        from bar in Enumerable.Range(0, place.Section.Chords.Count)
        from drum in beats[bar % beats.Count].Drums
        from stroke in drum.Value.Strokes
        select Sound(place, bar + stroke.At, stroke.Length, 0, stroke.Force, drum.Key);

    private IEnumerable<Note> PlayRhythms(Part part, Placed place, List<Rhythm> rhythms)
    {
        var bass = Band.IsBass(part.Instrument);
        for (var bar = 0; bar < place.Section.Chords.Count; bar++)
            foreach (var stroke in rhythms[bar % rhythms.Count].Strokes)
            {
                var chord = place.Section.ChordAt(bar + stroke.At);
                int[] pitches = bass ? [Voicing.Bass(chord, place.Home, stroke.Interval)] : stroke.Interval switch
                {
                    Rhythm.WholeChord => Voicing.Close(chord, place.Home, part.Octave),
                    Rhythm.PowerChord => Voicing.Power(chord, place.Home),
                    var interval => [Voicing.Single(chord, place.Home, part.Octave, interval)],
                };
                foreach (var pitch in pitches) yield return Sound(place, bar + stroke.At, stroke.Length, pitch, stroke.Force, "");
            }
    }

    private Note Sound(Placed place, double bar, double length, double pitch, double force, string text)
    {
        var (from, to) = place.Section.Dynamics;
        var dynamics = from + (to - from) * bar / place.Section.Chords.Count;
        // Varies the strength of each note by a few percent, because no musician plays all notes alike.
        var touch = 0.95 + 0.1 * hand.NextDouble();
        double start = Time(place.FirstBar + bar), end = Time(place.FirstBar + bar + length);
        return new(start, end - start, pitch, Math.Min(1, force * dynamics * touch), text);
    }
}
