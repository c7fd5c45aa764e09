namespace Tivane.Benchmarks;

/// <summary>The values that the tables should not exceed, on a machine with eight cores and no graphics card that is otherwise idle.</summary>
internal static class Budget
{
    /// <summary>Time that drawing through the scene graph takes, relative to a plain loop that draws the same.</summary>
    public const double SceneGraph = 1.1;

    /// <summary>Milliseconds that a frame of a live takes with drawing. The screen shows 60 frames a second.</summary>
    public const double LiveFrame = 16.7;

    /// <summary>Megabytes of resident memory that the game and its server take together during a live, including the software renderer.</summary>
    public const int LiveMemory = 400;

    /// <summary>Bytes that the main thread allocates in a frame of a live, and of a screen on which the player does nothing.</summary>
    public const int Garbage = 0;

    /// <summary>Differences in milliseconds between the music clock and the sound output.</summary>
    public const double ClockMedian = 0.1, ClockNinetyNinth = 0.5;

    /// <summary>Milliseconds that the player waits for a screen, not counting the animations.</summary>
    public const int Wait = 50;

    /// <summary>Milliseconds that the main thread works for a frame while a screen opens, and while a list with 200 cards opens.</summary>
    public const int OpeningFrame = 17, CardListFrame = 33;

    /// <summary>The last line of a table with the columns "median", "worst" and "longest frame" of screens that open.</summary>
    public static readonly string OpeningLine = $"{"budget",-26}{Wait,7} ms{"",13}{OpeningFrame,15} ms";
}
