namespace Tivane.Studio.Charts;

public enum NoteKind { Normal, Long, Clap, Glissando }

/// <summary>
/// A note that the player has to tap. Time and length are in milliseconds; the length is 0 unless the note has to be held. Lanes count from 0 (left)
/// to 3.
/// </summary>
public sealed record ChartNote(long Time, int Lane, int Length, NoteKind Kind)
{
    public long End => Time + Length;
}

/// <summary>Settings for the charts (the notes to tap) of one difficulty.</summary>
/// <param name="Steps">Number of positions in a bar where notes can be: 4 are the beats, 16 are sixteenth notes.</param>
/// <param name="Gap">Shortest time between two notes, in seconds.</param>
/// <param name="Density">Notes per second in the loudest sections.</param>
/// <param name="Doubles">Share of the notes, the most important ones, to which a second note for the other hand is added.</param>
/// <param name="Together">Whether one hand may have to tap while the other holds a long note.</param>
public sealed record Difficulty(int Number, string Name, int Steps, double Gap, double Density, double Doubles, bool Together)
{
    public static readonly IReadOnlyList<Difficulty> All =
    [
        new(1, "Easy", 4, 0.62, 1.15, 0, false),
        new(2, "Normal", 8, 0.34, 2.0, 0.04, false),
        new(3, "Hard", 16, 0.175, 3.2, 0.09, true),
        new(4, "Expert", 16, 0.105, 5.4, 0.14, true),
    ];
}
