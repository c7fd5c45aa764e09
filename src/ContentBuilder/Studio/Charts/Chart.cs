namespace Tivane.Studio.Charts;

public enum NoteKind { Normal, Long, Clap, Glissando }

/// <summary>A note of a chart: time and held length in milliseconds, lane from 0 (left) to 3.</summary>
public sealed record ChartNote(long Time, int Lane, int Length, NoteKind Kind)
{
    public long End => Time + Length;
}

/// <summary>How hard a chart is.</summary>
/// <param name="Steps">Places in a bar where a stroke may fall: a child taps on the beat.</param>
/// <param name="Gap">Shortest time between two strokes in seconds.</param>
/// <param name="Density">Strokes a second where the song is loudest.</param>
/// <param name="Doubles">Share of the strongest moments that take both hands.</param>
/// <param name="Together">Whether one hand may play while the other holds a long note.</param>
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
