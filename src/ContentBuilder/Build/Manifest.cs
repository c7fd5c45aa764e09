namespace Tivane.ContentBuilder;

/// <summary>
/// The list of all files in an output folder, with hashes of what they were made from. It is saved beside the folder, after the files themselves: so
/// every file it lists is complete.
/// </summary>
public sealed class Manifest(string file)
{
    /// <summary>Separates the two fingerprints of a job in the manifest file. Jobs whose fingerprints are equal have only one there.</summary>
    private const string Separator = " = ";

    private readonly Dictionary<string, Entry> entries = [];

    /// <param name="Fingerprint"><see cref="Job.Fingerprint"/> at the last build.</param>
    /// <param name="Exact"><see cref="Plan.Exact"/>, the hash of what the files really depend on. For simple jobs it equals the fingerprint.</param>
    /// <param name="Paths">Paths of the files that the job has made.</param>
    public sealed record Entry(string Fingerprint, string Exact, IReadOnlyList<string> Paths);

    public IEnumerable<string> Paths => entries.Values.SelectMany(entry => entry.Paths);

    /// <summary>For each file, by its path: <see cref="Entry.Exact"/> of the job that has made it.</summary>
    public IReadOnlyDictionary<string, string> ExactHashes =>
        entries.Values.SelectMany(static entry => entry.Paths.Select(path => KeyValuePair.Create(path, entry.Exact))).DistinctBy(static pair => pair.Key)
            .ToDictionary();

    public Entry? Find(Job job) => entries.GetValueOrDefault(job.Name);

    public void Set(Job job, Entry entry) => entries[job.Name] = entry;

    /// <summary>Reads the manifest that the last build has saved. Before the first build, it is empty.</summary>
    public static Manifest Read(string file)
    {
        var manifest = new Manifest(file);
        if (!File.Exists(file)) return manifest;
        foreach (var line in File.ReadLines(file))
            if (line.Split('\t') is [var name, var fingerprint, .. var paths])
                manifest.entries[name] = fingerprint.Split(Separator) is [var rough, var exact] ? new(rough, exact, paths)
                    : new(fingerprint, fingerprint, paths);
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

    private static string FingerprintOf(Entry entry) => entry.Exact == entry.Fingerprint ? entry.Fingerprint : entry.Fingerprint + Separator + entry.Exact;
}
