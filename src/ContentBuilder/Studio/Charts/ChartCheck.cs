namespace Tivane.Studio.Charts;

/// <summary>Finds notes that can't be played with two thumbs, and places with more notes than the game can show.</summary>
public static class ChartCheck
{
    private const int Lanes = 4;
    private const int Fingers = 2;

    /// <summary>Milliseconds that a thumb needs between two taps.</summary>
    private const int OneHandGap = 170;

    /// <summary>
    /// Milliseconds that a note is visible before it has to be tapped, at the slowest speed. <see cref="Late"/> is the time for which a missed note
    /// stays visible.
    /// </summary>
    private const int Travel = 3500, Late = 200;

    /// <summary>How many short notes the game can show at once. <see cref="MostLong"/> is the same limit for notes to hold.</summary>
    private const int MostTaps = 32, MostLong = 8;

    /// <summary>Shortest and longest time between two notes of the easiest chart, in milliseconds. Even young children can play it.</summary>
    private const int ShortestPause = 400, LongestPause = 4000;

    /// <summary>A chart needs at least this many times as many notes as the next easier one.</summary>
    private const double Harder = 1.3;

    /// <summary>Compares all charts of a song with each other. Returns what is wrong, and what to change in the song.</summary>
    /// <param name="charts">All charts of the song, from the easiest to the hardest.</param>
    public static IEnumerable<string> Faults(IReadOnlyList<IReadOnlyList<ChartNote>> charts)
    {
        foreach (var (note, next) in charts[0].Zip(charts[0].Skip(1)))
            if (next.Time - note.End is < ShortestPause or > LongestPause)
                yield return $"{Difficulty.All[0].Name} has {next.Time - note.End} ms between two notes, at {note.End} ms: "
                    + "change the melody or the drums there";
        for (var i = 1; i < charts.Count; i++)
            if (charts[i].Count < charts[i - 1].Count * Harder)
                yield return $"{Difficulty.All[i].Name} has {charts[i].Count} notes, hardly more than {Difficulty.All[i - 1].Name} with {charts[i - 1].Count}: "
                    + "let drums, chords or bass play between the beats too, in eighths or sixteenths";
    }

    /// <param name="chart">The notes of one chart, sorted by time.</param>
    /// <param name="length">Length of the song in milliseconds.</param>
    public static IEnumerable<(long Time, string Fault)> Faults(IReadOnlyList<ChartNote> chart, double length)
    {
        if (chart.Count == 0 || chart[0].Time < 1) yield return (0, "the first note must come after the beginning");
        if (chart.Any(note => note.End > length - Late)) yield return ((long)length - 1, $"the last note must end {Late} ms before the song does");
        for (var i = 0; i < chart.Count; i++)
        {
            var note = chart[i];
            if (note.Lane is < 0 or >= Lanes) yield return (note.Time, $"the note at {note.Time} ms has the lane {note.Lane}, which doesn't exist");
            if (note.Kind == NoteKind.Long != note.Length > 0)
                yield return (note.Time, $"a long note needs a length, and other notes must have none: see {note.Time} ms");
            var down = chart.Count(other => other.Time <= note.Time && (other == note || other.End > note.Time || other.Time == note.Time));
            if (down > Fingers) yield return (note.Time, $"{down} fingers at {note.Time} ms");
            if (i > 0 && note.Time < chart[i - 1].Time) yield return (note.Time, $"out of order at {note.Time} ms");
            if (chart.Take(i).Any(other => other.Lane / 2 == note.Lane / 2 && note.Time - other.Time < OneHandGap))
                yield return (note.Time, $"one hand strikes twice at {note.Time} ms");
            if (chart.Take(i).Any(other => other.Lane / 2 == note.Lane / 2 && other.End >= note.Time))
                yield return (note.Time, $"a hand that holds strikes at {note.Time} ms");

            var isLong = note.Length > 0;
            var underWay = chart.Take(i + 1).Count(other => other.Length > 0 == isLong && other.End + Late > note.Time - Travel);
            if (underWay > (isLong ? MostLong : MostTaps))
                yield return (note.Time, $"{underWay} notes are visible at once at {note.Time - Travel} ms, more than the game can show");
        }
    }
}
