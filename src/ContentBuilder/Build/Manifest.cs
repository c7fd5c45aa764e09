namespace Tivane.ContentBuilder;

/// <summary>
/// What a folder of built content holds, and from what it was made. It lies beside the folder and is written last: what it names is finished.
/// </summary>
public sealed class Manifest(string file)
{
    /// <summary>Between the two fingerprints of a job, where it has two.</summary>
    private const string Exactly = " = ";

    private readonly Dictionary<string, Entry> entries = [];

    /// <param name="Fingerprint">The job's.</param>
    /// <param name="Exact">What its files depend on in the end: the same, unless the job knows better.</param>
    /// <param name="Paths">Its files.</param>
    public sealed record Entry(string Fingerprint, string Exact, IReadOnlyList<string> Paths);

    public IEnumerable<string> Paths => entries.Values.SelectMany(entry => entry.Paths);

    /// <summary>What each file was made from, by its path.</summary>
    public IReadOnlyDictionary<string, string> Fingerprints =>
        entries.Values.SelectMany(static entry => entry.Paths.Select(path => KeyValuePair.Create(path, entry.Exact))).DistinctBy(static pair => pair.Key)
            .ToDictionary();

    public Entry? Find(Job job) => entries.GetValueOrDefault(job.Name);

    public void Set(Job job, Entry entry) => entries[job.Name] = entry;

    /// <summary>What the last build left, or an empty list before the first.</summary>
    public static Manifest Read(string file)
    {
        var manifest = new Manifest(file);
        if (!File.Exists(file)) return manifest;
        foreach (var line in File.ReadLines(file))
            if (line.Split('\t') is [var name, var fingerprint, .. var paths])
                manifest.entries[name] = fingerprint.Split(Exactly) is [var rough, var exact] ? new(rough, exact, paths) : new(fingerprint, fingerprint, paths);
        return manifest;
    }

    public void Write()
    {
        var part = file + ".part";
        File.WriteAllLines(part,
            entries.OrderBy(entry => entry.Key, StringComparer.Ordinal)
                .Select(entry => string.Join('\t', [entry.Key, FingerprintOf(entry.Value), .. entry.Value.Paths])));
        File.Move(part, file, overwrite: true);
    }

    private static string FingerprintOf(Entry entry) => entry.Exact == entry.Fingerprint ? entry.Fingerprint : entry.Fingerprint + Exactly + entry.Exact;
}
