namespace Tivane.Engine;

/// <summary>Assets stored as separate files in a folder. An asset's path is relative to that folder.</summary>
public sealed class FolderSource(string folder) : IAssetSource
{
    private readonly HashSet<string> paths = Directory.Exists(folder)
        ? [.. Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Select(file => AssetPath.Of(file, folder))]
        : [];

    public IEnumerable<string> Paths => paths;

    public bool Has(string path) => paths.Contains(path);

    public byte[] Read(string path) => File.ReadAllBytes(Path.Combine(folder, path));
}
