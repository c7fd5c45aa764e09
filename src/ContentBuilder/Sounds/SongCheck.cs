/*
 * Measures a mixed song as a whole and part by part, and reports the results on the console and as
 * pictures. Run passes one StringBuilder through the Add methods, each of which appends its own
 * lines or nothing if it has nothing to report. Low and Middle reduce a passage to a level in
 * decibels within one frequency band, so that two parts can be compared by subtraction. The
 * arrangement supplies the notes and section times, and the waves supply the sound they are
 * compared with.
 */
using System.Text;
using Tivane.Studio;
using Tivane.Studio.Charts;
using Tivane.Studio.Instruments;
using Tivane.Studio.Listening;
using Tivane.Studio.Scores;
using Tivane.Studio.Signals;

namespace Tivane.ContentBuilder;

/// <summary>Prints measurements of a song, such as loudness, clicks and wrong notes, that help to judge it without listening.</summary>
internal static class SongCheck
{
    /// <summary>
    /// The keys of parts must be names of parts in the score. The lead, the voices, the bass and
    /// the drums are looked up there by name, so a missing one throws.
    /// </summary>
    public static void Run(Arrangement music, Wave wave, IReadOnlyDictionary<string, Wave> parts, string pictures)
    {
        var text = new StringBuilder();
        text.AppendLine($"{music.Score.Name}: {wave.Seconds:0.0} s, {Loudness.Of(wave):0.0} LUFS, true peak {TruePeak.Of(wave):0.0} dB{(music.Score.Singers.Count == 0 ? "" : ", sung by ")}{string.Join(" and ", music.Score.Singers)}");
        var octaves = Spectrum.Of(wave);
        // Octaves are paired with those of pop by position, and the sign shows the direction: 52
        // against 49 is printed as +3.
        text.AppendLine($"  octaves from 31 Hz: {string.Join(' ', octaves.Select(level => level.ToString("0")))}; against those of pop: {string.Join(' ', octaves.Zip(Spectrum.Pop, (level, aim) => (level - aim).ToString("+0;-0;0")))}");
        text.AppendLine($"  sides over middle: {Width.Above(wave, 300):0.0} dB, {Width.Above(wave, 8000):0.0} dB above 8 kHz");
        AddSections(text, music, wave);
        // Drum kits are left out, because their hits are abrupt by nature.
        foreach (var (part, sound) in parts.Where(part => !Band.IsKit(music.Score.Parts[part.Key].Instrument))) AddClicks(text, part, sound);
        // Joins the last and the first tenth of a second of a loop, to find clicks that would be heard at each repetition.
        if (music.Score.Loops) AddClicks(text, "seam", new Wave(9600).Add(wave.Cut(wave.Length - 4800, 4800)).Add(wave.Cut(0, 4800), 1, 4800));
        // A section that recurs in the form is reported once.
        foreach (var section in music.Score.Form.Distinct())
            foreach (var (part, tune) in section.Tunes) AddMelody(text, section, part, tune);
        // Only notes with text are compared with the pitch that was sung.
        foreach (var part in music.Score.Parts.Values.Where(part => Band.IsVoice(part.Instrument)))
            AddPitch(text, part.Name, PitchTracker.Compare(parts[part.Name], music.Tracks[part.Name].Where(note => note.Text != "")));
        AddKickOverBass(text, music, parts);
        AddBalance(text, music, parts);
        if (!music.Score.Loops)
            foreach (var difficulty in Difficulty.All) AddChart(text, difficulty, ChartMaker.Make(music, difficulty), music.End);
        // Printed in one piece after all measurements, so an exception in one of them leaves no
        // partial report.
        Console.Write(text);

        var name = Path.Combine(pictures, music.Score.Name);
        Picture.Save(wave, name + ".png");
        // Each part's picture covers six seconds from 40% of the song, for example 40 to 46 s of a
        // song of 100 s.
        foreach (var (part, sound) in parts) Picture.Save(sound, $"{name} - {part}.png", music.End * 0.4, music.End * 0.4 + 6);
    }

    /// <summary>
    /// Adds the loudness of each section relative to the chorus. In a loop, which has no chorus, it is relative to the whole piece.
    /// </summary>
    private static void AddSections(StringBuilder text, Arrangement music, Wave wave)
    {
        var usual = music.Score.Loops ? Loudness.Of(wave) : Loudness.Of(music.Chorus.In(wave));
        text.AppendLine($"  loudness: {string.Join(", ", music.Sections.Select(place => $"{place.Section.Name} {Loudness.Of(place.In(wave)) - usual:+0.0;-0.0;0}"))}");
    }

    private static void AddClicks(StringBuilder text, string part, Wave wave)
    {
        var clicks = Clicks.In(wave);
        // The count covers all clicks, but only the first six times are listed.
        if (clicks.Count > 0)
            text.AppendLine($"  CLICKS in {part}: {clicks.Count}, at {string.Join(", ", clicks.Take(6).Select(time => time.ToString("0.000")))} s");
    }

    private static void AddMelody(StringBuilder text, Section section, string part, Tune tune)
    {
        // Shares of steps or repeated rhythms say little about so few tones.
        if (tune.Tones.Count < 5) return;
        var report = MelodyReport.Of(section, tune);
        text.AppendLine($"  {section.Name,-9} {part,-7} {report.Notes,3} notes over {report.Range,2} semitones, {report.Steps:0%} steps, {report.RepeatedBars:0%} of bars repeat a rhythm, {report.InChord:0%} in the chord{(report.Harsh.Count > 0 ? "; HARSH: " + string.Join(", ", report.Harsh) : "")}");
    }

    private static void AddPitch(StringBuilder text, string part, List<(Note Note, double Cents)> notes)
    {
        if (notes.Count == 0) return;
        // Beyond 50 cents, half a semitone, a note is nearer to a neighbouring one. Exactly 50
        // still counts as in tune.
        var wrong = notes.Where(note => Math.Abs(note.Cents) > 50).Select(note => $"{note.Note.Start:0.0} s '{note.Note.Text}' {note.Cents:0}").ToArray();
        // With an even count, this median is the upper of the two middle values: the third of
        // four.
        text.AppendLine($"  {part} in tune: {notes.Count - wrong.Length} of {notes.Count}, median {notes.Select(note => Math.Abs(note.Cents)).Order().ElementAt(notes.Count / 2):0} cents {string.Join(", ", wrong.Take(6))}");
    }

    /// <summary>Adds how many decibels louder the kick drum is than the bass between 40 and 120 Hz, measured while the drum sounds.</summary>
    private static void AddKickOverBass(StringBuilder text, Arrangement music, IReadOnlyDictionary<string, Wave> parts)
    {
        var drums = music.Score.Parts.Values.FirstOrDefault(part => Band.IsKit(part.Instrument));
        if (drums is null) return;
        // First throws if there is none, so a score with drums needs a bass too.
        var bass = music.Score.Parts.Values.First(part => Band.IsBass(part.Instrument));
        // The bass is counted as lowered by its ducking. With a Duck of 0.5 its gain is 0.6, about
        // -4.4 dB, so a kick 4 dB above the unducked bass yields 8.4.
        var differences = music.Tracks[drums.Name].Where(note => note.Text == "kick")
            .Select(note => Low(parts[drums.Name], note.Start) - Low(parts[bass.Name], note.Start) - Decibels.FromGain(1 - bass.Duck * 0.8)).Order().ToArray();
        if (differences.Length > 0) text.AppendLine($"  kick over bass: {differences[differences.Length / 2]:0.0} dB");
    }

    /// <summary>
    /// Sums the power instead of averaging it, so results are comparable only because each window
    /// lasts 0.08 s. The window must lie within the wave.
    /// </summary>
    private static double Low(Wave wave, double time)
    {
        // The filters work in place, so they get a copy. The part itself is still needed for the
        // balance and the pictures.
        var samples = wave.Left.AsSpan(Wave.Samples(time), Wave.Samples(0.08)).ToArray();
        Filter.HighPass(40).Apply(samples);
        Filter.LowPass(120).Apply(samples);
        // The small addend keeps silence finite, at -90 dB.
        return 10 * Math.Log10(samples.Sum(value => (double)value * value) + 1e-9);
    }

    /// <summary>
    /// Adds how many decibels louder the lead voice is than all instruments together, between 300 and 4000 Hz, where speech is understood.
    /// </summary>
    private static void AddBalance(StringBuilder text, Arrangement music, IReadOnlyDictionary<string, Wave> parts)
    {
        // The lead is the first part of the score, which may also be an instrument. That is why it
        // is excluded by name below.
        var lead = music.Score.Parts.Keys.First();
        var band = new Wave(parts[lead].Length);
        foreach (var part in music.Score.Parts.Values.Where(part => !Band.IsVoice(part.Instrument) && part.Name != lead)) band.Add(parts[part.Name]);
        foreach (var place in music.Sections.Where(place => place.Section.Tunes.ContainsKey(lead)))
        {
            text.AppendLine($"  {place.Section.Name,-9} {lead} over band: {Middle(place.In(parts[lead])) - Middle(place.In(band)):0.0} dB");
        }
    }

    /// <summary>
    /// Filters the given wave itself before measuring it, so pass only a wave that may be altered.
    /// </summary>
    private static double Middle(Wave wave)
    {
        Filter.HighPass(300).Apply(wave);
        Filter.LowPass(4000).Apply(wave);
        return Loudness.Of(wave);
    }

    private static void AddChart(StringBuilder text, Difficulty difficulty, List<ChartNote> chart, double seconds)
    {
        int Count(NoteKind kind) => chart.Count(note => note.Kind == kind);
        // Lanes are listed in ascending order, and one without notes is missing rather than 0:
        // notes in lanes 1, 1 and 3 give 2/1. The fault check takes milliseconds, hence the factor
        // of 1000.
        text.AppendLine($"  {difficulty.Name,-7} {chart.Count,4} notes, {chart.Count / seconds:0.0} a second; {Count(NoteKind.Long)} held, {Count(NoteKind.Clap)} clapped, {Count(NoteKind.Glissando)} swept; lanes {string.Join('/', chart.CountBy(note => note.Lane).OrderBy(lane => lane.Key).Select(lane => lane.Value))} {string.Join("; ", ChartCheck.Faults(chart, seconds * 1000).Take(5).Select(static found => found.Fault))}");
    }
}
