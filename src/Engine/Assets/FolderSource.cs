namespace Tivane.Engine;

/// <summary>Assets that lie in a folder under their own paths.</summary>
public sealed class FolderSource(string folder) : IAssetSource
{
    private readonly HashSet<string> paths = Directory.Exists(folder)
        ? [.. Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(folder, file).Replace('\\', '/'))]
        : [];

    public IEnumerable<string> Paths => paths;

    public bool Has(string path) => paths.Contains(path);

    public byte[] Read(string path) => File.ReadAllBytes(Path.Combine(folder, path));
}
