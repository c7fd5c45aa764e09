namespace Tivane.Studio.Scores;

/// <summary>A chord relative to the song's key, such as 1, 6m, 4maj7 or 5/7 (the chord on the fifth, with the seventh as its bass note).</summary>
public sealed record Chord(int Root, int[] Tones, int Bass)
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["maj7"] = [0, 4, 7, 11], ["m7"] = [0, 3, 7, 10],
        ["add9"] = [0, 4, 7, 14], ["madd9"] = [0, 3, 7, 14], ["maj9"] = [0, 4, 7, 11, 14], ["m9"] = [0, 3, 7, 10, 14], ["9"] = [0, 4, 7, 10, 14],
        ["sus4"] = [0, 5, 7], ["sus2"] = [0, 2, 7], ["7sus4"] = [0, 5, 7, 10], ["6"] = [0, 4, 7, 9], ["m6"] = [0, 3, 7, 9],
        ["dim"] = [0, 3, 6], ["dim7"] = [0, 3, 6, 9], ["m7b5"] = [0, 3, 6, 10], ["aug"] = [0, 4, 8],
    };

    public static Chord? Parse(string text)
    {
        var halves = text.Split('/');
        var nameLength = halves[0].TakeWhile(c => c is '#' or 'b').Count() + 1;
        if (halves.Length > 2 || halves[0].Length < nameLength || Scale.Semitones(halves[0][..nameLength]) is not { } root) return null;
        if (!Kinds.TryGetValue(halves[0][nameLength..], out var tones)) return null;
        var bass = halves.Length == 2 ? Scale.Semitones(halves[1]) : root;
        return bass is { } low ? new Chord(root, tones, low) : null;
    }

    public bool Contains(int semitones) => Tones.Any(tone => (Root + tone - semitones) % 12 == 0);

    /// <summary>
    /// Returns how many semitones the chord's third, fifth, seventh and so on lie above its root. For a chord without a seventh, the octave takes its
    /// place.
    /// </summary>
    public int Interval(int number) => number switch
    {
        1 => 0,
        3 => Tones[1],
        5 => Tones[2],
        7 => Tones.Length > 3 && Tones[3] < 12 ? Tones[3] : 12,
        8 => 12,
        9 => 14,
        _ => Tones[1] + 12,
    };
}
