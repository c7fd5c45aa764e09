using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>
/// A pack that is about to be built: a cue sheet with its file of streamed sounds, or a movie. Each cue sheet has a pack of its own. If two sheets
/// shared one, unloading the first would stop the sounds of the second.
/// </summary>
public sealed class PackDraft
{
    private readonly (string Path, string File)[] files;

    private PackDraft(string name, IEnumerable<(string Path, string File)> files)
    {
        Name = name;
        this.files = [.. files];
        var bytes = Make();
        (Size, Hash) = (bytes.Length, PackWriter.HashOf(bytes).ToString("x32"));
    }

    public string Name { get; }

    public IEnumerable<string> Paths => files.Select(static file => file.Path);

    public long Size { get; }

    public string Hash { get; }

    /// <summary>The file's name contains the hash of its contents. So no cache or server can return an old file for the new pack.</summary>
    public string FileName => $"{Name}_{Hash}.verdo";

    /// <summary>Creates packs from all files in a folder. Files whose paths differ only in the extension belong to the same pack.</summary>
    /// <param name="folder">Contains each file under the path by which the game loads it.</param>
    public static IReadOnlyList<PackDraft> In(string folder) =>
    [
        .. Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories)
            .Select(file => (Path: AssetPath.Of(file, folder), File: file))
            .GroupBy(static file => Path.ChangeExtension(file.Path, null).Replace('/', '-').ToLowerInvariant())
            .AsParallel().Select(static group => new PackDraft(group.Key, group))
            .OrderBy(static pack => pack.Name, StringComparer.Ordinal),
    ];

    public byte[] Make() => PackWriter.Write(files.Select(static file => (file.Path, File.ReadAllBytes(file.File))));

    public byte[] Read(string path) => File.ReadAllBytes(files.Single(file => file.Path == path).File);
}
