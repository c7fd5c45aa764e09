using System.Diagnostics;

namespace Tivane.Benchmarks;

/// <summary>Measures several ways of drawing the same picture in turns, so that other programs on the machine slow down all of them alike.</summary>
public static class Bench
{
    private const int WarmUp = 60;

    /// <returns>
    /// For each way: the median duration of a frame and the processor time of all threads for a frame, both in milliseconds, and the bytes that this
    /// thread allocates in a frame.
    /// </returns>
    public static (double Milliseconds, double Work, long Garbage)[] Run(int frames, params Action<int>[] ways)
    {
        var times = ways.Select(_ => new double[frames]).ToArray();
        var work = new TimeSpan[ways.Length];
        var garbage = new long[ways.Length];
        for (var frame = -WarmUp; frame < frames; frame++)
            for (var way = 0; way < ways.Length; way++)
            {
                var (before, workBefore) = (GC.GetAllocatedBytesForCurrentThread(), Environment.CpuUsage.TotalTime);
                var start = Stopwatch.GetTimestamp();
                ways[way](frame);
                var time = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
                if (frame < 0) continue;
                garbage[way] += GC.GetAllocatedBytesForCurrentThread() - before;
                work[way] += Environment.CpuUsage.TotalTime - workBefore;
                times[way][frame] = time;
            }
        return [.. times.Select((each, way) => (each.Order().ElementAt(frames / 2), work[way].TotalMilliseconds / frames, garbage[way] / frames))];
    }
}
