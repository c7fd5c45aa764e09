using System.Collections.Concurrent;
using System.Diagnostics;
using Tivane.Engine;
using Tivane.Studio.Scores;

namespace Tivane.ContentBuilder;

/// <summary>
/// Runs the jobs whose sources have changed, writes their files to the output folder, and deletes all files there that no longer belong to a
/// successful job.
/// </summary>
public sealed class Builder(string output)
{
    /// <summary>
    /// For listing the files of an output folder. Symbolic links are skipped: the builder hasn't made what is behind them, so it mustn't delete it.
    /// </summary>
    public static readonly EnumerationOptions OwnFiles = new() { RecurseSubdirectories = true, AttributesToSkip = FileAttributes.ReparsePoint };

    /// <summary>How many jobs with <see cref="Job.IsLarge"/> run at the same time. Each needs about half a gigabyte of memory.</summary>
    internal const int LargeAtOnce = 4;

    /// <summary>Windows and macOS ignore case in file names, so there two names that differ only in case are the same file.</summary>
    private static readonly StringComparer FileNames = OperatingSystem.IsLinux() ? StringComparer.Ordinal : StringComparer.OrdinalIgnoreCase;

    /// <summary>Path of the <see cref="Manifest"/>, which lists the files of the output folder.</summary>
    private readonly string list = output + ".built";

    /// <summary>Names of the jobs that have made their files in the last build. Jobs with unchanged sources are skipped.</summary>
    public IReadOnlyCollection<string> Done { get; private set; } = [];

    /// <summary>Paths of all files in the output folder, relative to it.</summary>
    public IReadOnlySet<string> Paths { get; private set; } = new HashSet<string>();

    /// <summary>For each file in the output folder, by its path: <see cref="Plan.Exact"/>, the hash of everything it was made from.</summary>
    public IReadOnlyDictionary<string, string> ExactHashes { get; private set; } = new Dictionary<string, string>();

    /// <summary>
    /// Returns the path of a file next to the output folder, such as "content.checked" for the ending ".checked". Inside the folder, the next build
    /// would delete the file.
    /// </summary>
    public string Beside(string ending) => output + ending;

    /// <summary>Runs all jobs that are due, and returns their errors. A job that fails doesn't stop the others.</summary>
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
        // If two jobs make a file with the same path, the first one keeps it and the second one fails. If the second one overwrote the file, nothing
        // would restore it once the second source is deleted. Paths that differ only in case count as the same on every system, because they are the
        // same on Windows.
        var makers = new ConcurrentDictionary<string, Job>(StringComparer.OrdinalIgnoreCase);
        bool Claim(Job job, string path) => ReferenceEquals(makers.GetOrAdd(path, job), job);
        foreach (var (job, exact) in jobs.AsParallel().AsOrdered()
            .Select(job => (job, Exact: last.Find(job) is { } entry && entry.Paths.All(present.Contains) ? ExactOf(job, entry) : null)))
            if (exact is not null && last.Find(job) is { } entry && entry.Exact == exact && entry.Paths.All(path => Claim(job, path)))
            {
                // The job's files are up to date, but the manifest still contains its old fingerprint.
                isOutdated |= entry.Fingerprint != job.Fingerprint;
                manifest.Set(job, entry with { Fingerprint = job.Fingerprint });
            }
            else due.Add(job);
        // Saves the manifest without the jobs that are about to run. So if the build is interrupted, the next one runs them again.
        if (due.Count > 0) manifest.Write();

        var problems = new ConcurrentBag<Problem>();
        var made = new ConcurrentDictionary<Job, Manifest.Entry>();
        // Jobs are handed out one by one (no buffering), because some take a hundred times as long as others. The large jobs don't use all
        // processors, so the other jobs run at the same time.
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
                    problems.Add(exception.GetBaseException() is ScoreError error ? new(error.File, error.Line, error.Description)
                        : new(next.Name, 0, exception.GetBaseException().Message));
                }
            });
        Parallel.Invoke(() => Make(true, LargeAtOnce), () => Make(false, Environment.ProcessorCount));
        foreach (var (job, entry) in made) manifest.Set(job, entry);

        Done = [.. made.Keys.Select(job => job.Name)];
        Paths = manifest.Paths.ToHashSet();
        ExactHashes = manifest.ExactHashes;
        var vanished = present.Except(Paths, FileNames).ToArray();
        foreach (var path in vanished) File.Delete(Path.Combine(output, path));
        if (isOutdated || due.Count > 0 || vanished.Length > 0) manifest.Write();
        return [.. problems.OrderBy(problem => problem.File, StringComparer.Ordinal)];
    }

    /// <summary>
    /// Returns the job's present <see cref="Plan.Exact"/>. The job is only planned if its fingerprint has changed since the last build.
    /// </summary>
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
            // The error isn't reported here: the job now counts as changed, so it runs, fails with the same error, and that one is reported.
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

    /// <summary>
    /// Locks the output folder, so that two builds never write to it at the same time. Waits up to two minutes for another build to finish.
    /// </summary>
    private FileStream Lock()
    {
        var timeout = Stopwatch.StartNew();
        while (true)
            try
            {
                return new(output + ".lock", FileMode.Create, FileAccess.Write, FileShare.None);
            }
            catch (IOException) when (timeout.Elapsed < TimeSpan.FromMinutes(2))
            {
                Thread.Sleep(50);
            }
    }
}
