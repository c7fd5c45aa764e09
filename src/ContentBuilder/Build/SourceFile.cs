using System.Text;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>A file in <c>content/</c>, the folder of everything that the content is built from.</summary>
/// <param name="Path">
/// Path relative to <c>content/</c>, with slashes. For files that are copied unchanged, it is also the path of the built asset.
/// </param>
/// <param name="File">Path on disk, as error messages show it.</param>
public sealed record SourceFile(string Path, string File, byte[] Bytes)
{
    public string Text => Encoding.UTF8.GetString(Bytes);

    public bool Is(params ReadOnlySpan<string> extensions)
    {
        foreach (var extension in extensions)
            if (Path.EndsWith(extension, StringComparison.Ordinal)) return true;
        return false;
    }

    /// <summary>Creates an error message about this file. Lines count from 1; 0 means the file as a whole.</summary>
    public Problem Wrong(int line, string message) => new(File, line, message);

    /// <summary>Reads all files of a folder. Hidden files are skipped, because some editors create one beside a file that is open.</summary>
    public static IReadOnlyList<SourceFile> In(string folder) => Directory.Exists(folder)
        ? [.. Directory.EnumerateFiles(folder, "*", new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = false }).AsParallel()
            .Select(file => new SourceFile(AssetPath.Of(file, folder), file, System.IO.File.ReadAllBytes(file)))
            .OrderBy(source => source.Path, StringComparer.Ordinal)]
        : [];
}
