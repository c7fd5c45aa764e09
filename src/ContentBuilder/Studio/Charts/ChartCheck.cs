namespace Tivane.Studio.Charts;

/// <summary>Finds what two thumbs cannot play.</summary>
public static class ChartCheck
{
    private const int Fingers = 2;
    private const int OneHandGap = 170;

    public static IEnumerable<string> Faults(IReadOnlyList<ChartNote> chart)
    {
        for (var i = 0; i < chart.Count; i++)
        {
            var note = chart[i];
            var down = chart.Count(other => other.Time <= note.Time && (other == note || other.End > note.Time || other.Time == note.Time));
            if (down > Fingers) yield return $"{down} fingers at {note.Time} ms";
            if (i > 0 && note.Time < chart[i - 1].Time) yield return $"out of order at {note.Time} ms";
            if (chart.Take(i).Any(other => other.Lane / 2 == note.Lane / 2 && note.Time - other.Time < OneHandGap)) yield return $"one hand strikes twice at {note.Time} ms";
            if (chart.Take(i).Any(other => other.Lane / 2 == note.Lane / 2 && other.End >= note.Time)) yield return $"a hand that holds strikes at {note.Time} ms";
        }
    }
}
