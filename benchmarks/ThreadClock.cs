using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Tivane.Benchmarks;

/// <summary>
/// Measures the processor time that the current thread has used, in milliseconds. On systems other than Linux it is the time that has passed.
/// </summary>
public static partial class ThreadClock
{
    private const int ThreadTime = 3;

    public static double Now
    {
        get
        {
            if (!OperatingSystem.IsLinux()) return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
            Span<long> time = stackalloc long[2];
            _ = clock_gettime(ThreadTime, ref time[0]);
            return time[0] * 1000.0 + time[1] / 1e6;
        }
    }

    /// <summary>Runs a frame and shows it.</summary>
    /// <returns>The main thread's work for the frame in milliseconds, without the time in which the graphics driver draws it.</returns>
    public static double RunFrame(GameLoop game, GameWindow window)
    {
        var start = Now;
        game.RunFrame();
        var time = Now - start;
        window.Present();
        return time;
    }

    [LibraryImport("libc")]
    private static partial int clock_gettime(int clock, ref long secondsAndNanoseconds);
}
