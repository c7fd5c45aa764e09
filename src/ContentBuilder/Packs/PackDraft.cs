using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>
/// A pack that is to be made: a cue sheet with its stream file, or a movie. Every sheet has one of its own, because letting go of one that it
/// shared with another would cut that one off.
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

    /// <summary>Another content has another name, so that nobody takes an old file for the new one.</summary>
    public string FileName => $"{Name}_{Hash}.verdo";

    /// <summary>Files whose paths differ only in the ending go together.</summary>
    /// <param name="folder">Holds them under the paths by which the game asks for them.</param>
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
