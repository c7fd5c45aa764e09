using Tivane.Studio.Scores;

namespace Tivane.Studio.Charts;

/// <summary>
/// Generates the chart of a song, the notes that the player has to tap: it chooses the most important moments of the music and divides them between
/// two hands.
/// </summary>
public sealed class ChartMaker
{
    private const int Lanes = 4;

    /// <summary>
    /// Time of the earliest possible note in seconds. At the slowest speed, a note needs this long to reach its button, so an earlier one would
    /// appear halfway.
    /// </summary>
    private const double FirstNote = 3.5;

    /// <summary>Songs with a lower tempo, in beats per minute, get fewer notes.</summary>
    private const double LivelyTempo = 130;

    /// <summary>Shortest time in seconds for which the player has to hold a note.</summary>
    private const double ShortestHold = 0.36;

    /// <summary>Number of taps in a <see cref="Run"/>.</summary>
    private const int RunLength = 4;

    /// <summary>Seconds that a thumb needs between the end of a held note and its next tap.</summary>
    private const double Release = 0.13;

    /// <summary>Seconds that a thumb needs between two taps.</summary>
    private const double OneHandGap = 0.18;

    /// <summary>A note belongs to a section even if it comes up to this many seconds before the section begins.</summary>
    private const double OnTime = 0.02;

    private readonly Arrangement music;
    private readonly Difficulty difficulty;
    private readonly List<Run> runs;
    private readonly List<ChartNote> chart = [];

    private ChartMaker(Arrangement music, Difficulty difficulty)
    {
        (this.music, this.difficulty) = (music, difficulty);
        runs = [.. FindRuns()];
        GiveToHands(Choose([.. Moment.In(music).Where(IsOnStep).Where(IsOutsideRuns)]));
        foreach (var run in runs)
            chart.AddRange(run.Times.Select((time, i) => new ChartNote(Milliseconds(time), run.Falls ? Lanes - 1 - i : i, 0, NoteKind.Glissando)));
        chart.Sort((a, b) => (a.Time, a.Lane).CompareTo((b.Time, b.Lane)));
    }

    public static List<ChartNote> Make(Arrangement music, Difficulty difficulty) => new ChartMaker(music, difficulty).chart;

    /// <summary>Returns the chart in the CSV format that the game reads.</summary>
    public static string Write(IEnumerable<ChartNote> chart) =>
        string.Concat(chart.Select(note => $"{note.Time},{note.Lane},{note.Length},{(int)note.Kind},\n"));

    /// <summary>
    /// Finds places for runs, which are four quick taps across all lanes: from left to right before a section that is louder than the last one, from
    /// right to left together with a fill of the toms.
    /// </summary>
    private IEnumerable<Run> FindRuns()
    {
        var step = music.BarLength / 8;
        while (step < difficulty.Gap) step *= 2;
        for (var i = 1; i < music.Sections.Count; i++)
        {
            var louder = music.Sections[i].Section.Dynamics.From > music.Sections[i - 1].Section.Dynamics.From;
            var start = music.Sections[i].Start - RunLength * step;
            if (start > FirstNote && (louder || HasToms(music.Sections[i].Start)))
                yield return new([.. Enumerable.Range(0, RunLength).Select(n => start + n * step)], !louder);
        }
    }

    private bool HasToms(double end) =>
        music.Tracks.Values.Any(track =>
            track.Count(note => note.Text.StartsWith("tom", StringComparison.Ordinal) && note.Start > end - music.BarLength && note.Start < end) >= RunLength);

    /// <summary>
    /// Seconds before and after a run without other notes, because the hand that taps the end of the run may also have to tap the next note.
    /// </summary>
    private double RunGap => Math.Max(difficulty.Gap, OneHandGap);

    private bool IsOnStep(Moment moment)
    {
        var step = moment.Time / music.BarLength * difficulty.Steps;
        // The comparison allows small differences, because swing and the merging of moments move notes a little.
        return Math.Abs(step - Math.Round(step)) < 0.2;
    }

    private bool IsOutsideRuns(Moment moment) => runs.All(run => moment.Time < run.Times[0] - RunGap || moment.Time > run.Times[^1] + RunGap * 0.95);

    private List<Moment> Choose(List<Moment> moments)
    {
        var chosen = new SortedList<double, Moment>();
        // Slow songs get fewer notes per second.
        var pace = Math.Clamp(music.Score.Tempo / LivelyTempo, 0.7, 1);
        foreach (var place in music.Sections)
        {
            var force = (place.Section.Dynamics.From + place.Section.Dynamics.To) / 2;
            var room = (int)((place.End - place.Start) * difficulty.Density * pace * (0.35 + 0.65 * force));
            foreach (var moment in moments.Where(moment => moment.Time >= Math.Max(FirstNote, place.Start - OnTime) && moment.Time < place.End - OnTime)
                .OrderByDescending(moment => moment.Weight))
            {
                if (room == 0) break;
                if (!IsFree(chosen.Keys, moment.Time)) continue;
                chosen.Add(moment.Time, moment);
                room--;
            }
        }
        return [.. chosen.Values];
    }

    private bool IsFree(IList<double> times, double time) => times.All(other => Math.Abs(other - time) >= difficulty.Gap);

    /// <summary>
    /// Divides the notes between the hands, which take turns. Each hand has two lanes; the melody's pitch decides between them. A repeated section
    /// gets the same lanes again.
    /// </summary>
    private void GiveToHands(List<Moment> moments)
    {
        var strongest = moments.OrderByDescending(moment => moment.Weight).Take((int)(moments.Count * difficulty.Doubles)).ToHashSet();
        var (middle, right, section) = (0.0, false, -1);
        double holdEnd = double.MinValue, last = double.MinValue;
        for (var i = 0; i < moments.Count; i++)
        {
            var moment = moments[i];
            var next = i + 1 < moments.Count ? moments[i + 1].Time : music.End;
            var alone = moment.Time < holdEnd + difficulty.Gap;
            // While one hand holds a note, the other one has to play alone. Notes that would be too fast for a single hand are left out.
            if (alone && moment.Time - last < OneHandGap) continue;
            var here = music.Sections.FindLastIndex(place => place.Start <= moment.Time + OnTime);
            if (here != section)
            {
                (section, middle) = (here, moments.Skip(i).Select(later => later.Pitch).FirstOrDefault(pitch => pitch > 0));
                // Each section begins with the left hand (the line below switches hands), unless a hand has just tapped.
                right |= !alone && moment.Time - last >= OneHandGap;
            }
            if (!alone) right = !right;

            var high = moment.Pitch > 0 ? moment.Pitch > middle : Math.Round(moment.Time / music.BarLength * 8) % 4 < 2;
            if (moment.Pitch > 0) middle += (moment.Pitch - middle) * 0.3;
            var lane = (right ? 2 : 0) + (high ? 1 : 0);
            var held = alone ? 0 : Hold(moment, next);
            Add(moment, lane, held);

            var bothFree = !alone && moment.Time - last >= OneHandGap && next - moment.Time >= OneHandGap && (held == 0 || difficulty.Together);
            if (bothFree && strongest.Contains(moment)) Add(moment, Lanes - 1 - lane, 0);
            last = moment.Time;
            if (held == 0) continue;
            holdEnd = moment.Time + held;
            right = !right;
        }
    }

    private void Add(Moment moment, int lane, double held) =>
        chart.Add(new(Milliseconds(moment.Time), lane, Milliseconds(held), held > 0 ? NoteKind.Long : moment.IsClap ? NoteKind.Clap : NoteKind.Normal));

    /// <summary>
    /// Returns how many seconds the player has to hold a note, or 0 if a tap is enough. On low difficulties, it always ends before the next note
    /// begins.
    /// </summary>
    private double Hold(Moment moment, double next)
    {
        var run = runs.Select(run => run.Times[0]).FirstOrDefault(start => start > moment.Time, music.End);
        var release = Math.Min(run, difficulty.Together ? music.End : next) - Math.Max(Release, difficulty.Gap * 0.8);
        var longest = Math.Min(moment.Held * 0.92, release - moment.Time);
        return moment.Held >= ShortestHold * 1.2 && longest >= ShortestHold ? longest : 0;
    }

    private static int Milliseconds(double seconds) => (int)Math.Round(seconds * 1000);

    private sealed record Run(double[] Times, bool Falls);
}
