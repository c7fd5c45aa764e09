using System.Collections.Concurrent;
using System.Diagnostics;

namespace Tivane.ContentBuilder;

/// <summary>Records how long the parts of a build take; <c>build --timing</c> prints them.</summary>
public static class Timetable
{
    private const int LongestShown = 12;

    private static readonly ConcurrentBag<Entry> parts = [], phases = [];
    private static readonly long start = Stopwatch.GetTimestamp();

    /// <param name="Processor">Processor time in seconds, added up over all processors.</param>
    private sealed record Entry(string Name, string Kind, double Processor, double Begin, double End);

    /// <summary>Runs a job and records how long it took.</summary>
    internal static Manifest.Entry Measure(Job job, Func<Manifest.Entry> work)
    {
        var (meter, begin) = (new Meter(), Now);
        var made = meter.Run(work);
        parts.Add(new(job.Name, KindOf(made.Paths.FirstOrDefault(job.Name)), meter.Time.TotalSeconds, begin, Now));
        return made;
    }

    /// <summary>Runs a phase of the build, such as all checks, and records how long it took.</summary>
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

    /// <summary>Returns the group under which a file's job is listed: its top folder with its extension, such as "Movie/….usm".</summary>
    private static string KindOf(string path) =>
        path.Split('/') is [var folder, .. var rest] && rest.Length > 0 ? $"{folder}/…{Path.GetExtension(path)}"
            : Path.GetExtension(path) is { Length: > 0 } ending ? ending : "packages";
}
