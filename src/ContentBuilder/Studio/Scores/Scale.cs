namespace Tivane.Studio.Scores;

/// <summary>
/// Converts notes that are written relative to the song's key: 1 is the tonic, 5 the fifth, 1' lies an octave higher, 5, an octave lower; b7 and #4
/// lie outside the key.
/// </summary>
public static class Scale
{
    private static readonly int[] Steps = [0, 2, 4, 5, 7, 9, 11];
    private static readonly Dictionary<string, int> Letters = new() { ["C"] = 0, ["D"] = 2, ["E"] = 4, ["F"] = 5, ["G"] = 7, ["A"] = 9, ["B"] = 11 };
    private const int LowestHome = 55;

    /// <summary>Returns the distance of a note from the tonic in semitones, or null if the text isn't a note.</summary>
    public static int? Semitones(string text)
    {
        var accidental = text.TakeWhile(c => c is '#' or 'b').Sum(c => c == '#' ? 1 : -1);
        var digits = text.TrimStart('#', 'b');
        if (digits == "" || digits[0] is < '1' or > '7' || digits[1..].Any(c => c is not ('\'' or ','))) return null;
        return accidental + Steps[digits[0] - '1'] + 12 * (digits.Count(c => c == '\'') - digits.Count(c => c == ','));
    }

    /// <summary>
    /// Returns the tonic of a key such as "D" or "Bb" as a MIDI note number. Its octave is chosen so that the notes from 5, to 3' suit a girl's
    /// voice.
    /// </summary>
    public static int? Home(string key)
    {
        if (key == "" || !Letters.TryGetValue(key[..1], out var letter) || key[1..] is not ("" or "b" or "#")) return null;
        var tone = letter + key[1..] switch { "b" => -1, "#" => 1, _ => 0 };
        return LowestHome + ((tone - LowestHome) % 12 + 12) % 12;
    }

    public static bool Contains(int semitones) => Steps.Contains((semitones % 12 + 12) % 12);

    /// <summary>
    /// Returns the note of the key that lies this many steps higher, or lower if the number is negative. Notes are in semitones above the tonic.
    /// </summary>
    public static int Move(int semitones, int steps)
    {
        var inKey = Contains(semitones) ? semitones : semitones - 1;
        var octave = Math.DivRem(inKey + 120, 12, out var tone) - 10;
        var step = Array.IndexOf(Steps, tone) + steps + 70;
        return Steps[step % 7] + 12 * (octave + step / 7 - 10);
    }
}
