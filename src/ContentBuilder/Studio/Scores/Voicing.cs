namespace Tivane.Studio.Scores;

/// <summary>Chooses the octave of each note of a chord. All notes stay within a fixed range, so that the next chord is never far away.</summary>
public static class Voicing
{
    private const int LowestChordNote = 55;
    private const int LowestGuitarNote = 40;
    private const int LowestBassNote = 28;

    public static int[] Close(Chord chord, int home, int octave) =>
        [.. chord.Tones.Select(tone => Raise(home + chord.Root + tone, LowestChordNote + 12 * octave)).Distinct().Order()];

    /// <summary>Returns root, fifth and octave of the chord, as guitarists play them on the low strings.</summary>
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
