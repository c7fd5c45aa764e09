namespace Tivane.Engine;

/// <summary>Finds the images in a folder and its subfolders, such as the folder where the system saves screenshots.</summary>
/// <param name="folder">Empty: the user's picture folder.</param>
public sealed class FolderPictures(string folder = "") : IPictures
{
    /// <summary>Maximum number of images; the newest ones are returned. Players rarely look for older ones.</summary>
    private const int Most = 600;

    private static readonly string[] endings = [".png", ".jpg", ".jpeg", ".bmp"];

    private static readonly EnumerationOptions everywhere = new() { RecurseSubdirectories = true, MaxRecursionDepth = 4 };

    public IReadOnlyList<string> Find()
    {
        var root = folder.Length > 0 ? folder : Environment.GetFolderPath(Environment.SpecialFolder.MyPictures);
        if (!Directory.Exists(root)) return [];
        return
        [
            .. new DirectoryInfo(root).EnumerateFiles("*", everywhere)
                .Where(static file => endings.Contains(file.Extension, StringComparer.OrdinalIgnoreCase))
                .OrderByDescending(static file => file.LastWriteTimeUtc).ThenBy(static file => file.FullName, StringComparer.Ordinal)
                .Take(Most).Select(static file => file.FullName),
        ];
    }
}
