using System.Collections.Concurrent;
using System.Diagnostics;

namespace Tivane.ContentBuilder;

/// <summary>Remembers what a build spends its time on: <c>build --timing</c> prints it.</summary>
public static class Timetable
{
    private const int LongestShown = 12;

    private static readonly ConcurrentBag<Entry> parts = [], phases = [];
    private static readonly long start = Stopwatch.GetTimestamp();

    /// <param name="Processor">Seconds on all processors together.</param>
    private sealed record Entry(string Name, string Kind, double Processor, double Begin, double End);

    /// <summary>Does a job and writes down what it took.</summary>
    internal static Manifest.Entry Measure(Job job, Func<Manifest.Entry> work)
    {
        var (meter, begin) = (new Meter(), Now);
        var made = meter.Run(work);
        parts.Add(new(job.Name, KindOf(made.Paths.FirstOrDefault(job.Name)), meter.Time.TotalSeconds, begin, Now));
        return made;
    }

    /// <summary>The same for a step of the whole.</summary>
    public static T Measure<T>(string phase, Func<T> work)
    {
        var (begin, before) = (Now, Environment.CpuUsage.TotalTime);
        var result = work();
        phases.Add(new(phase, "", (Environment.CpuUsage.TotalTime - before).TotalSeconds, begin, Now));
        return result;
    }

    public static void Print(TextWriter output)
    {
        output.WriteLine($"{"step",-44}{"from",8}{"to",8}{"processor s",14}");
        foreach (var phase in phases.OrderBy(static phase => phase.Begin))
            output.WriteLine($"{phase.Name,-44}{phase.Begin,8:0.0}{phase.End,8:0.0}{phase.Processor,14:0.0}");
        output.WriteLine($"\n{"kind",-44}{"parts",8}{"last",8}{"processor s",14}");
        foreach (var kind in parts.GroupBy(static part => part.Kind).OrderByDescending(static kind => kind.Sum(static part => part.Processor)))
            output.WriteLine($"{kind.Key,-44}{kind.Count(),8}{kind.Max(static part => part.End),8:0.0}{kind.Sum(static part => part.Processor),14:0.0}");
        output.WriteLine($"\n{"longest parts",-44}{"from",8}{"to",8}{"processor s",14}");
        foreach (var part in parts.OrderByDescending(static part => part.Processor).Take(LongestShown))
            output.WriteLine($"{part.Name,-44}{part.Begin,8:0.0}{part.End,8:0.0}{part.Processor,14:0.0}");
    }

    private static double Now => Stopwatch.GetElapsedTime(start).TotalSeconds;

    /// <summary>By where it lies and what it ends with: "Movie/….usm".</summary>
    private static string KindOf(string path) =>
        path.Split('/') is [var folder, .. var rest] && rest.Length > 0 ? $"{folder}/…{Path.GetExtension(path)}"
            : Path.GetExtension(path) is { Length: > 0 } ending ? ending : "packages";
}
