namespace Tivane.Studio.Scores;

/// <summary>A note to be played: times in seconds, force from 0 to 1, and the syllable to sing or the drum to strike.</summary>
public sealed record Note(double Start, double Length, double Pitch, double Force, string Text = "")
{
    /// <summary>Which of the song's singers has it; nobody named means all of them.</summary>
    public string? Singer { get; init; }

    public double End => Start + Length;
}
