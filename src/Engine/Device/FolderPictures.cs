namespace Tivane.Engine;

/// <summary>The pictures in a folder and in those below it, where systems put their screenshots.</summary>
/// <param name="folder">The user's picture folder if it is empty.</param>
public sealed class FolderPictures(string folder = "") : IPictures
{
    /// <summary>Nobody looks further back, and a file that is in sight must be found soon.</summary>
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
