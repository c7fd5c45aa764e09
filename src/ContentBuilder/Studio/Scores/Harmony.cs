namespace Tivane.Studio.Scores;

/// <summary>A second voice that moves along with the first.</summary>
public static class Harmony
{
    /// <summary>The note so many steps away, moved by one step more or less where that makes it part of the chord.</summary>
    public static int Beside(int melody, int steps, Chord chord)
    {
        var near = Scale.Move(melody, steps);
        if (chord.Contains(near)) return near;
        var further = Scale.Move(melody, steps + Math.Sign(steps));
        return chord.Contains(further) ? further : near;
    }
}
