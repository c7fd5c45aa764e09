using QIR.CORVANTE.AssetBundleBuilder;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>A package (archive with assets) whose file has been written.</summary>
public sealed class MadePackage
{
    /// <summary>Number of bytes to read from the beginning of the package's file, which contains its hash.</summary>
    private const int HeadLength = 20;

    /// <param name="draft">Describes what the package contains.</param>
    /// <param name="folder">Folder with the package's file, which is named like the draft.</param>
    public MadePackage(PackageDraft draft, string folder)
    {
        (Draft, File) = (draft, Path.Combine(folder, draft.Name));
        using var file = System.IO.File.OpenHandle(File);
        var head = new byte[HeadLength];
        RandomAccess.Read(file, head, 0);
        (Hash, Size) = (AssetPackage.HashOf(head).ToString("x32"), RandomAccess.GetLength(file));
    }

    public PackageDraft Draft { get; }

    public string File { get; }

    public string Hash { get; }

    public long Size { get; }

    /// <summary>The file's name contains the hash of its contents. So no cache or server can return an old file for the new package.</summary>
    public string FileName => $"{Draft.Name}_{Hash}";

    public AssetIndex.Manifest Describe() => new()
    {
        Name = Draft.Name, FileName = FileName, HashString = Hash, AssetPaths = [.. Draft.AssetPaths], Dependencies = Draft.Dependencies, FileSize = Size,
    };
}
