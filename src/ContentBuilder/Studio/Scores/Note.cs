namespace Tivane.Studio.Scores;

/// <summary>
/// A note to play. Start and length are in seconds, the pitch is a MIDI note number, and the force ranges from 0 to 1. The text is the drum to strike
/// or the syllable to sing; _ holds the last syllable.
/// </summary>
public sealed record Note(double Start, double Length, double Pitch, double Force, string Text = "")
{
    /// <summary>Name of the idol who sings the note. Null means all singers of the song.</summary>
    public string? Singer { get; init; }

    public double End => Start + Length;
}
