using System.Text;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>A file below <c>content/</c>.</summary>
/// <param name="Path">Relative to that folder, with slashes: also the path of the asset.</param>
/// <param name="File">Where it lies, as messages name it.</param>
public sealed record SourceFile(string Path, string File, byte[] Bytes)
{
    public string Text => Encoding.UTF8.GetString(Bytes);

    public bool Is(params ReadOnlySpan<string> extensions)
    {
        foreach (var extension in extensions)
            if (Path.EndsWith(extension, StringComparison.Ordinal)) return true;
        return false;
    }

    /// <summary>A mistake in it; lines count from 1, and 0 stands for the whole file.</summary>
    public Problem Wrong(int line, string message) => new(File, line, message);

    /// <summary>All but hidden ones: some editors leave such beside a file while it is open.</summary>
    public static IReadOnlyList<SourceFile> In(string folder) => Directory.Exists(folder)
        ? [.. Directory.EnumerateFiles(folder, "*", new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = false }).AsParallel()
            .Select(file => new SourceFile(AssetPath.Of(file, folder), file, System.IO.File.ReadAllBytes(file)))
            .OrderBy(source => source.Path, StringComparer.Ordinal)]
        : [];
}
