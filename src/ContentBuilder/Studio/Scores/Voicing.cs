namespace Tivane.Studio.Scores;

/// <summary>Which notes of a chord are played where. Each tone keeps to one place, so that chords flow into one another with small steps.</summary>
public static class Voicing
{
    private const int LowestChordNote = 55;
    private const int LowestGuitarNote = 40;
    private const int LowestBassNote = 28;

    public static int[] Close(Chord chord, int home, int octave) =>
        [.. chord.Tones.Select(tone => Raise(home + chord.Root + tone, LowestChordNote + 12 * octave)).Distinct().Order()];

    /// <summary>Root, fifth and octave on the low strings of a guitar.</summary>
    public static int[] Power(Chord chord, int home)
    {
        var root = Raise(home + chord.Root, LowestGuitarNote);
        return [root, root + 7, root + 12];
    }

    public static int Single(Chord chord, int home, int octave, int interval) =>
        Raise(home + chord.Root, LowestChordNote - 5 + 12 * octave) + chord.Interval(interval);

    public static int Bass(Chord chord, int home, int interval) => interval is 0 or 1
        ? Raise(home + chord.Bass, LowestBassNote)
        : Raise(home + chord.Root, LowestBassNote) + chord.Interval(interval);

    private static int Raise(int note, int lowest) => lowest + ((note - lowest) % 12 + 12) % 12;
}
