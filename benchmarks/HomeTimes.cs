/*
 * Brings a served client to the home screen, lets it settle for 300 frames and then measures 1200
 * frames in one go. Time, work and allocations are taken for each frame, while collections, pauses
 * and the allocations of the whole process are read before and after the loop.
 */
using System.Diagnostics;

namespace Tivane.Benchmarks;

/// <summary>Measures a frame of the home screen while five idols walk about and music plays, and what the garbage collections cost.</summary>
public static class HomeTimes
{
    private const int Frames = 1200;

    public static void Print(GameWindow window, string profile)
    {
        using var client = new ServedClient(window, profile);
        using (var driver = new Driver(() => client.RunFrame())) FirstSteps.GoHome(driver);
        for (var i = 0; i < 300; i++) client.RunFrame();

        var (times, work, garbage, all) = (new double[Frames], new double[Frames], 0L, GC.GetTotalAllocatedBytes());
        var (begin, collections, pauses) = (Stopwatch.GetTimestamp(), GC.CollectionCount(0), GC.GetTotalPauseDuration());
        for (var i = 0; i < Frames; i++)
        {
            // Both values are read right before the frame, so that the loop's own bookkeeping
            // stays out of them.
            var (start, before) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            work[i] = client.RunFrame();
            garbage += GC.GetAllocatedBytesForCurrentThread() - before;
            times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        var seconds = Stopwatch.GetElapsedTime(begin).TotalSeconds;
        // Sorting makes the middle element the median and element 1200 * 99 / 100 = 1188 the 99th
        // percentile.
        Array.Sort(times);
        Array.Sort(work);
        Console.WriteLine($"\n{"Home, five idols",-26}{"median",10}{"p99",13}{"CPU time",10}{"garbage",10}{"other threads",16}{"collections",14}{"pause of each",15}");
        // What the process allocated beyond the main thread's share belongs to the other threads.
        // Three collections in 20 seconds give 3 * 60 / 20 = 9 a minute, and Math.Max avoids a
        // division by zero if there was none.
        Console.WriteLine($"{"with drawing",-26}{times[Frames / 2],7:0.00} ms{times[Frames * 99 / 100],10:0.00} ms{work[Frames / 2],7:0.00} ms{garbage / Frames,8} B"
            + $"{(GC.GetTotalAllocatedBytes() - all - garbage) / seconds / 1024,11:0} KB/s{(GC.CollectionCount(0) - collections) * 60 / seconds,8:0.0} /min{(GC.GetTotalPauseDuration() - pauses).TotalMilliseconds / Math.Max(1, GC.CollectionCount(0) - collections),9:0.00} ms");
        Console.WriteLine($"{"budget",-26}{"",33}{Budget.Garbage,8} B");
    }
}
