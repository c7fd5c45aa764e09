namespace Tivane.Studio.Scores;

/// <summary>
/// One bar of accompaniment. All signs have equal lengths: x plays the chord, p only its root and fifth, X and P the same with an accent, o the chord
/// softly, a digit a single note of it; - holds the last note, and . is a rest.
/// </summary>
public sealed class Rhythm
{
    private const string Signs = "xXopP135789-.";
    public static readonly Rhythm Rest = new(".");

    public const int WholeChord = 0;
    public const int PowerChord = -1;

    /// <summary>
    /// A stroke in the bar. Position and length are shares of the bar. The interval is a single note of the chord, 0 for the whole chord, or -1 for a
    /// power chord.
    /// </summary>
    public readonly record struct Stroke(double At, double Length, int Interval, double Force);

    public IReadOnlyList<Stroke> Strokes { get; }

    public Rhythm(string steps)
    {
        var strokes = new List<Stroke>();
        var step = 1.0 / steps.Length;
        for (var i = 0; i < steps.Length; i++)
        {
            if (steps[i] == '.') continue;
            if (steps[i] == '-' && strokes.Count > 0) strokes[^1] = strokes[^1] with { Length = strokes[^1].Length + step };
            else if (steps[i] != '-') strokes.Add(new(i * step, step, Interval(steps[i]), Force(steps[i])));
        }
        Strokes = strokes;
    }

    public static Rhythm Read(SourceLine line, string[] steps)
    {
        var signs = string.Concat(steps);
        if (signs == "" || signs.Any(sign => !Signs.Contains(sign))) throw line.Error($"'{signs}' is not a rhythm; its signs are {Signs}");
        return new(signs);
    }

    private static int Interval(char sign) => char.IsDigit(sign) ? sign - '0' : sign is 'p' or 'P' ? PowerChord : WholeChord;

    private static double Force(char sign) => sign switch { 'X' or 'P' => 1, 'o' => 0.45, _ => 0.75 };
}
