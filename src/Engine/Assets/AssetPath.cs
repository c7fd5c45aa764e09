namespace Tivane.Engine;

/// <summary>Handles paths of assets, which always have forward slashes. <see cref="Path"/> would use backslashes on Windows.</summary>
public static class AssetPath
{
    /// <summary>Returns the asset path of a file in a content folder.</summary>
    public static string Of(string file, string contentFolder) => Path.GetRelativePath(contentFolder, file).Replace('\\', '/');

    /// <summary>Returns the folder of an asset, with a slash at the end. Empty if the path has no folder.</summary>
    public static string FolderOf(string path) => path[..(path.LastIndexOf('/') + 1)];
}
