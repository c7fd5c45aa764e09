namespace Tivane.Engine;

/// <summary>
/// The packages that have been downloaded, by the hash of their content. A file is there as a whole or not at all; when the cache has grown
/// beyond its limit, what was used longest ago goes.
/// </summary>
public sealed class PackageCache(string folder)
{
    private const string PartEnding = ".part";

    private readonly Lock gate = new();
    private bool isCleaned;
    private int parts;

    /// <summary>In bytes.</summary>
    public long Limit { get; set; } = 512 << 20;

    public bool Has(UInt128 hash) => hash != 0 && File.Exists(PathOf(hash));

    /// <summary>Where a package lies, or will.</summary>
    public string PathOf(UInt128 hash) => Path.Combine(folder, NameOf(hash));

    /// <summary>A place for a download on its way in. What a killed run has left there is removed by the next one.</summary>
    public string NewPart()
    {
        lock (gate)
        {
            Directory.CreateDirectory(folder);
            if (!isCleaned)
                foreach (var left in Directory.EnumerateFiles(folder, "*" + PartEnding + "*")) File.Delete(left);
            isCleaned = true;
            return Path.Combine(folder, parts++ + PartEnding);
        }
    }

    /// <summary>Takes in a finished download.</summary>
    public string Add(UInt128 hash, string part)
    {
        var path = PathOf(hash);
        // A machine that loses its power must not keep the name without the bytes.
        using (var file = File.OpenHandle(part, access: FileAccess.ReadWrite)) RandomAccess.FlushToDisk(file);
        // In its place it would keep the package out for ever.
        if (Directory.Exists(path)) Directory.Delete(path, recursive: true);
        File.Move(part, path, overwrite: true);
        Trim(path);
        return path;
    }

    /// <summary>
    /// Opens a package, which counts as use. One in which anything has changed is removed, so that it can be fetched again: kept, it would
    /// fail at every start.
    /// </summary>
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

    /// <summary>Removes all others, because nobody else ever would while there is room. Returns how many.</summary>
    public int KeepOnly(IEnumerable<UInt128> hashes)
    {
        if (!Directory.Exists(folder)) return 0;
        var kept = hashes.Select(NameOf).ToHashSet();
        lock (gate)
        {
            var others = Packages().Where(file => !kept.Contains(file.Name)).ToArray();
            foreach (var file in others) file.Delete();
            return others.Length;
        }
    }

    private static string NameOf(UInt128 hash) => hash.ToString("x32");

    /// <summary>All that have come in as a whole.</summary>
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
