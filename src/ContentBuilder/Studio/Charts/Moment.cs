using Tivane.Studio.Instruments;
using Tivane.Studio.Scores;

namespace Tivane.Studio.Charts;

/// <summary>A moment of the music at which players would like to tap. Charts contain the moments with the most weight.</summary>
internal sealed record Moment(double Time, double Weight)
{
    /// <summary>Sounds less than this many seconds apart count as one moment.</summary>
    private const double Together = 0.03;

    /// <summary>
    /// Pitch of the melody's note that begins at this moment. <see cref="Held"/> is its length in seconds. Both are 0 if there is none.
    /// </summary>
    public double Pitch { get; private init; }
    public double Held { get; private init; }

    private bool Sung { get; init; }
    private bool Clapped { get; init; }

    /// <summary>Whether there are hand claps and nobody sings. Then the player has to clap along.</summary>
    public bool IsClap => Clapped && !Sung;

    public static List<Moment> In(Arrangement music)
    {
        // The sign _ continues the last syllable, so there is nothing new to tap.
        var tune = Tune(music).Where(note => note.Text != "_")
            .Select(note => new Moment(note.Start, 2.2 + Math.Min(1, note.Length)) { Pitch = note.Pitch, Held = note.Length, Sung = note.Text != "" });
        var moments = new List<Moment>();
        foreach (var moment in tune.Concat(Accompaniment(music)).OrderBy(moment => moment.Time))
        {
            if (moments.Count > 0 && moment.Time - moments[^1].Time < Together) moments[^1] = moments[^1].Join(moment);
            else moments.Add(moment);
        }
        return [.. moments.Select(moment => moment with { Weight = moment.Weight + Stress(moment.Time / music.BarLength) })];
    }

    /// <summary>Returns the notes of the lead voice. In sections where it rests, returns those of the instrument that plays the melody.</summary>
    private static IEnumerable<Note> Tune(Arrangement music)
    {
        foreach (var place in music.Sections)
        {
            var part = music.Score.Parts.Keys.FirstOrDefault(place.Section.Tunes.ContainsKey);
            if (part is null) continue;
            foreach (var note in music.Tracks[part].Where(note => note.Start >= place.Start - Together && note.Start < place.End - Together)) yield return note;
        }
    }

    private static IEnumerable<Moment> Accompaniment(Arrangement music) =>
        from part in music.Score.Parts.Values
        where !Band.IsVoice(part.Instrument)
        from note in music.Tracks[part.Name]
        select new Moment(note.Start, note.Force * Weigh(note.Text)) { Clapped = note.Text == "clap" };

    private Moment Join(Moment other) => new(Pitch > 0 ? Time : other.Time, Math.Max(Weight, other.Weight) + 0.3 * Math.Min(Weight, other.Weight))
    {
        Pitch = Math.Max(Pitch, other.Pitch), Held = Math.Max(Held, other.Held), Sung = Sung || other.Sung, Clapped = Clapped || other.Clapped,
    };

    private static double Weigh(string drum) =>
        drum switch { "crash" => 2, "snare" or "clap" => 1, "kick" => 0.7, "tom1" or "tom2" or "tom3" => 0.8, _ => 0.2 };

    /// <summary>
    /// Returns the weight of a position in the bar: the first beat has the most, then come the third, the two others, and the positions between them.
    /// </summary>
    private static double Stress(double bar)
    {
        var sixteenth = (int)Math.Round(bar * 16) % 16;
        return sixteenth switch { 0 => 2.4, 8 => 1.9, 4 or 12 => 1.6, _ => sixteenth % 2 == 0 ? 0.7 : 0 };
    }
}
