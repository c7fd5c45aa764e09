namespace Tivane.Engine;

/// <summary>Paths of assets, which have slashes on every system. Those of files don't: <see cref="Path"/> puts in backslashes on Windows.</summary>
public static class AssetPath
{
    /// <summary>The path of the asset that a file below a content folder holds.</summary>
    public static string Of(string file, string contentFolder) => Path.GetRelativePath(contentFolder, file).Replace('\\', '/');

    /// <summary>The folder of an asset, with the slash at its end; empty for one that lies in none.</summary>
    public static string FolderOf(string path) => path[..(path.LastIndexOf('/') + 1)];
}
