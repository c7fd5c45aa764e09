using System.Xml.Linq;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>The built assets of the client, and which of them refer to which others.</summary>
public sealed class BuiltAssets
{
    /// <summary>Number of bytes to read from the beginning of a picture file: enough for its description, which is followed by the pixels.</summary>
    private const int PictureHead = 1024;

    /// <summary>Extensions of the files that can refer to other assets.</summary>
    private static readonly string[] Described = [SceneFile.Extension, ".prefab", AnimatorController.Extension, DataAsset.Extension];

    public static readonly BuiltAssets None = new("", new Dictionary<string, string>());

    private readonly Func<string, string> fileOf;
    private readonly IReadOnlyDictionary<string, string> fingerprints;
    private readonly Dictionary<string, string> atlases;
    private readonly Dictionary<string, string[]> references;

    /// <param name="folder">Folder that contains the built assets.</param>
    /// <param name="fingerprints">For each asset, by its path: a hash of everything it was made from.</param>
    public BuiltAssets(string folder, IReadOnlyDictionary<string, string> fingerprints) : this(path => Path.Combine(folder, path), fingerprints) { }

    /// <param name="fileOf">Returns the file on disk for the path of an asset.</param>
    /// <param name="fingerprints">For each asset, by its path: a hash of everything it was made from.</param>
    public BuiltAssets(Func<string, string> fileOf, IReadOnlyDictionary<string, string> fingerprints)
    {
        (this.fileOf, this.fingerprints) = (fileOf, fingerprints);
        atlases = Paths.Where(static path => path.EndsWith(".png", StringComparison.Ordinal)).AsParallel().Select(path => (path, Atlas: ReadAtlas(path)))
            .Where(static pair => pair.Atlas.Length > 0).ToDictionary(static pair => pair.path, static pair => pair.Atlas);
        references = Paths.Where(static path => Described.Any(path.EndsWith)).AsParallel()
            .ToDictionary(static path => path, path => FindReferences(path).Distinct().ToArray());
    }

    public IEnumerable<string> Paths => fingerprints.Keys;

    public byte[] Read(string path) => File.ReadAllBytes(fileOf(path));

    /// <summary>Returns one hash for several assets, which changes with any of them.</summary>
    public string FingerprintOf(IEnumerable<string> paths) =>
        Fingerprint.Of(System.Text.Encoding.UTF8.GetBytes(string.Join('\n', paths.Select(path => path + fingerprints[path]))));

    /// <summary>
    /// Returns the path of the texture atlas that contains the picture. For other assets and pictures outside an atlas, returns an empty string.
    /// </summary>
    public string AtlasOf(string path) => atlases.GetValueOrDefault(path, "");

    /// <summary>Returns the assets that this one refers to directly. They have to be loaded with it.</summary>
    public IEnumerable<string> NeedsOf(string path) => AtlasOf(path) is { Length: > 0 } atlas ? [atlas] : references.GetValueOrDefault(path, []);

    private string ReadAtlas(string path)
    {
        using var file = File.OpenHandle(fileOf(path));
        var head = new byte[PictureHead];
        return PictureFile.Read(path, head[..RandomAccess.Read(file, head, 0)]).Atlas;
    }

    /// <summary>
    /// Returns every word in a scene or settings file that is the path of an asset, relative to the file's folder or to <c>content/</c>. A word that
    /// is a path only by chance does no harm: it just adds a dependency that isn't needed.
    /// </summary>
    private IEnumerable<string> FindReferences(string path)
    {
        var beside = AssetPath.FolderOf(path);
        var root = SceneText.Read(path, Read(path));
        var texts = root.DescendantsAndSelf().SelectMany(static element => element.Attributes().Select(static attribute => attribute.Value)
            .Concat(element.Nodes().OfType<XText>().Select(static text => text.Value)));
        foreach (var text in texts)
            foreach (var word in text.Contains('.') ? [text, .. text.Split([' ', ',', ':', '\n'], StringSplitOptions.RemoveEmptyEntries)]
                : Array.Empty<string>())
                if (fingerprints.ContainsKey(beside + word)) yield return beside + word;
                else if (fingerprints.ContainsKey(word)) yield return word;
    }
}
