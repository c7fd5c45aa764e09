using System.Collections.Concurrent;
using System.Diagnostics;
using Tivane.Engine;
using Tivane.Studio.Scores;

namespace Tivane.ContentBuilder;

/// <summary>Makes the files of a content folder whose sources have changed, and removes those that no source stands for any more.</summary>
public sealed class Builder(string output)
{
    /// <summary>What a link leads to is somebody else's, and not to be removed.</summary>
    public static readonly EnumerationOptions OwnFiles = new() { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };

    /// <summary>Each takes half a gigabyte.</summary>
    internal const int LargeAtOnce = 4;

    /// <summary>On Windows and macOS, names that differ in case alone are one file.</summary>
    private static readonly StringComparer FileNames = OperatingSystem.IsLinux() ? StringComparer.Ordinal : StringComparer.OrdinalIgnoreCase;

    private readonly string list = output + ".built";

    /// <summary>The names of the jobs that the last build did.</summary>
    public IReadOnlyCollection<string> Done { get; private set; } = [];

    /// <summary>The paths of all assets in the folder.</summary>
    public IReadOnlySet<string> Paths { get; private set; } = new HashSet<string>();

    /// <summary>What each of them was made from.</summary>
    public IReadOnlyDictionary<string, string> Fingerprints { get; private set; } = new Dictionary<string, string>();

    /// <summary>A file beside the folder, for what others remember of it.</summary>
    public string Beside(string ending) => output + ending;

    /// <summary>Does what is to be done and gives back what went wrong; the rest is finished all the same.</summary>
    public IReadOnlyList<Problem> Build(IReadOnlyCollection<Job> jobs)
    {
        Directory.CreateDirectory(output);
        using var alone = Lock();
        var present = Directory.EnumerateFiles(output, "*", OwnFiles).Select(file => AssetPath.Of(file, output)).ToHashSet(FileNames);
        if (present.Count > 0 && !File.Exists(list))
            return [new(output, 0, "This folder holds files that no build has made. Name an empty one, or remove it.")];

        var last = Manifest.Read(list);
        var manifest = new Manifest(list);
        var due = new List<Job>();
        var isOutdated = false;
        // Of two sources of one file the first keeps it: were it overwritten, nothing would make it anew when the second is gone.
        // Paths that differ in case alone count as one on every system, because they are one file on Windows.
        var makers = new ConcurrentDictionary<string, Job>(StringComparer.OrdinalIgnoreCase);
        bool Claim(Job job, string path) => ReferenceEquals(makers.GetOrAdd(path, job), job);
        foreach (var (job, exact) in jobs.AsParallel().AsOrdered()
            .Select(job => (job, Exact: last.Find(job) is { } entry && entry.Paths.All(present.Contains) ? ExactOf(job, entry) : null)))
            if (exact is not null && last.Find(job) is { } entry && entry.Exact == exact && entry.Paths.All(path => Claim(job, path)))
            {
                isOutdated |= entry.Fingerprint != job.Fingerprint;
                manifest.Set(job, entry with { Fingerprint = job.Fingerprint });
            }
            else due.Add(job);
        // What is about to be made counts as missing until all of it is there.
        if (due.Count > 0) manifest.Write();

        var problems = new ConcurrentBag<Problem>();
        var made = new ConcurrentDictionary<Job, Manifest.Entry>();
        // One by one, because some take a hundred times as long as others. The large ones leave processors idle, which the others fill.
        void Make(bool large, int atOnce) =>
            Parallel.ForEach(Partitioner.Create(due.Where(next => next.IsLarge == large), EnumerablePartitionerOptions.NoBuffering),
                new() { MaxDegreeOfParallelism = atOnce }, next =>
            {
                try
                {
                    made[next] = Timetable.Measure(next, () =>
                    {
                        using var plan = next.Plan();
                        return new(next.Fingerprint, plan.Exact, [.. plan.Make().Select(file => Claim(next, file.Path) ? Write(file.Path, file.Bytes)
                            : throw new InvalidDataException($"{file.Path} is made from {makers[file.Path].Name} already; rename one of them."))]);
                    });
                }
                catch (Exception exception)
                {
                    problems.Add(exception.GetBaseException() is ScoreError error ? new(error.File, error.Line, error.Mend)
                        : new(next.Name, 0, exception.GetBaseException().Message));
                }
            });
        Parallel.Invoke(() => Make(true, LargeAtOnce), () => Make(false, Environment.ProcessorCount));
        foreach (var (job, entry) in made) manifest.Set(job, entry);

        Done = [.. made.Keys.Select(job => job.Name)];
        Paths = manifest.Paths.ToHashSet();
        Fingerprints = manifest.Fingerprints;
        var vanished = present.Except(Paths, FileNames).ToArray();
        foreach (var path in vanished) File.Delete(Path.Combine(output, path));
        if (isOutdated || due.Count > 0 || vanished.Length > 0) manifest.Write();
        return [.. problems.OrderBy(problem => problem.File, StringComparer.Ordinal)];
    }

    private static string ExactOf(Job job, Manifest.Entry last)
    {
        if (last.Fingerprint == job.Fingerprint) return last.Exact;
        try
        {
            using var plan = job.Plan();
            return plan.Exact;
        }
        catch (Exception)
        {
            // Making the files fails in the same way, and tells it.
            return job.Fingerprint;
        }
    }

    private string Write(string path, byte[] bytes)
    {
        var file = Path.Combine(output, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file + ".part", bytes);
        File.Move(file + ".part", file, overwrite: true);
        return path;
    }

    /// <summary>Keeps a second build out of the folder, which waits until this one is done.</summary>
    private FileStream Lock()
    {
        var patience = Stopwatch.StartNew();
        while (true)
            try
            {
                return new(output + ".lock", FileMode.Create, FileAccess.Write, FileShare.None);
            }
            catch (IOException) when (patience.Elapsed < TimeSpan.FromMinutes(2))
            {
                Thread.Sleep(50);
            }
    }
}
