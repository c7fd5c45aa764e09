namespace Tivane.Engine;

/// <summary>
/// Cache folder for downloaded packages. Each file is named after the checksum of its content, and is there completely or not at all. If the folder
/// exceeds its size limit, the packages that have not been used for longest are deleted.
/// </summary>
public sealed class PackageCache(string folder)
{
    private const string PartEnding = ".part";

    private readonly Lock gate = new();
    private bool isCleaned;
    private int partCount;

    /// <summary>Maximum total size of the packages in the cache, in bytes.</summary>
    public long Limit { get; set; } = 512 << 20;

    /// <summary>Whether a package has been downloaded. Always false for the checksum 0, which stands for an unknown one.</summary>
    public bool Has(UInt128 hash) => hash != 0 && File.Exists(PathOf(hash));

    /// <summary>Returns the path that a package has in the cache, whether it has been downloaded or not.</summary>
    public string PathOf(UInt128 hash) => Path.Combine(folder, NameOf(hash));

    /// <summary>
    /// Returns the path for a new, incomplete download. The first call deletes incomplete downloads of earlier runs that were interrupted.
    /// </summary>
    public string NewPart()
    {
        lock (gate)
        {
            Directory.CreateDirectory(folder);
            if (!isCleaned)
                foreach (var left in Directory.EnumerateFiles(folder, "*" + PartEnding + "*")) File.Delete(left);
            isCleaned = true;
            return Path.Combine(folder, partCount++ + PartEnding);
        }
    }

    /// <summary>Moves a completed download into the cache. Returns its new path.</summary>
    public string Add(UInt128 hash, string part)
    {
        var path = PathOf(hash);
        // Makes sure that the content is on disk before the file gets its final name. Otherwise a power failure could leave a package without
        // content.
        using (var file = File.OpenHandle(part, access: FileAccess.ReadWrite)) RandomAccess.FlushToDisk(file);
        // A folder of this name would prevent the package from ever being stored.
        if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
        File.Move(part, path, overwrite: true);
        Trim(path);
        return path;
    }

    /// <summary>Checks and opens a package, and marks it as just used. A damaged package is deleted, so that it will be downloaded again.</summary>
    /// <exception cref="InvalidDataException">The package is damaged.</exception>
    public AssetPackage Open(UInt128 hash)
    {
        var path = PathOf(hash);
        try
        {
            AssetPackage.Check(path);
            File.SetLastWriteTimeUtc(path, DateTime.UtcNow);
            return AssetPackage.Open(path);
        }
        catch (InvalidDataException)
        {
            File.Delete(path);
            throw;
        }
    }

    /// <summary>Returns the paths of all downloaded packages except these.</summary>
    public string[] FindOthers(IEnumerable<UInt128> hashes)
    {
        if (!Directory.Exists(folder)) return [];
        var known = hashes.Select(NameOf).ToHashSet();
        return [.. Packages().Where(file => !known.Contains(file.Name)).Select(static file => file.FullName)];
    }

    private static string NameOf(UInt128 hash) => hash.ToString("x32");

    /// <summary>All completely downloaded packages.</summary>
    private IEnumerable<FileInfo> Packages() => new DirectoryInfo(folder).GetFiles().Where(static file => !file.Name.Contains(PartEnding));

    private void Trim(string newest)
    {
        lock (gate)
        {
            var files = Packages().OrderBy(static file => file.LastWriteTimeUtc).ToArray();
            var size = files.Sum(static file => file.Length);
            foreach (var file in files)
            {
                if (size <= Limit) return;
                if (file.FullName == newest) continue;
                size -= file.Length;
                file.Delete();
            }
        }
    }
}
