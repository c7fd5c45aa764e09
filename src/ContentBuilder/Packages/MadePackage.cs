using QIR.CORVANTE.AssetBundleBuilder;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>A package that lies there finished.</summary>
public sealed class MadePackage
{
    private const int HeadLength = 20;

    /// <param name="draft">What it holds.</param>
    /// <param name="folder">Where it was made, under its name.</param>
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

    /// <summary>Another content has another name, so that nobody takes an old file for the new one.</summary>
    public string FileName => $"{Draft.Name}_{Hash}";

    public AssetIndex.Manifest Describe() => new()
    {
        Name = Draft.Name, FileName = FileName, HashString = Hash, AssetPaths = [.. Draft.AssetPaths], Dependencies = Draft.Dependencies, FileSize = Size,
    };
}
