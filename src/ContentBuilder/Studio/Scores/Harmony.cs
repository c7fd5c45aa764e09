namespace Tivane.Studio.Scores;

/// <summary>Finds the notes of a second voice that follows the melody.</summary>
public static class Harmony
{
    /// <summary>
    /// Returns the note that lies this many steps of the scale from the melody's note. If only the note one step further away belongs to the chord,
    /// returns that one.
    /// </summary>
    public static int Beside(int melody, int steps, Chord chord)
    {
        var near = Scale.Move(melody, steps);
        if (chord.Contains(near)) return near;
        var further = Scale.Move(melody, steps + Math.Sign(steps));
        return chord.Contains(further) ? further : near;
    }
}
