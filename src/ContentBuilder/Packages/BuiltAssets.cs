using System.Xml.Linq;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>The built content as it lies in its folder, and what in it refers to what.</summary>
public sealed class BuiltAssets
{
    /// <summary>More than the description of a picture takes; its pixels come behind.</summary>
    private const int PictureHead = 1024;

    private static readonly string[] Described = [SceneFile.Extension, ".prefab", AnimatorController.Extension, DataAsset.Extension];

    public static readonly BuiltAssets None = new("", new Dictionary<string, string>());

    private readonly Func<string, string> fileOf;
    private readonly IReadOnlyDictionary<string, string> fingerprints;
    private readonly Dictionary<string, string> atlases;
    private readonly Dictionary<string, string[]> references;

    /// <param name="folder">Where it lies.</param>
    /// <param name="fingerprints">Of each path in it.</param>
    public BuiltAssets(string folder, IReadOnlyDictionary<string, string> fingerprints) : this(path => Path.Combine(folder, path), fingerprints) { }

    /// <param name="fileOf">Where each path lies.</param>
    /// <param name="fingerprints">Of each path.</param>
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

    /// <summary>Differs when one of the assets does.</summary>
    public string FingerprintOf(IEnumerable<string> paths) =>
        Fingerprint.Of(System.Text.Encoding.UTF8.GetBytes(string.Join('\n', paths.Select(path => path + fingerprints[path]))));

    /// <summary>The texture in which a picture lies together with others; empty for all else.</summary>
    public string AtlasOf(string path) => atlases.GetValueOrDefault(path, "");

    /// <summary>Everything that has to be there with an asset, directly.</summary>
    public IEnumerable<string> NeedsOf(string path) => AtlasOf(path) is { Length: > 0 } atlas ? [atlas] : references.GetValueOrDefault(path, []);

    private string ReadAtlas(string path)
    {
        using var file = File.OpenHandle(fileOf(path));
        var head = new byte[PictureHead];
        return PictureFile.Read(path, head[..RandomAccess.Read(file, head, 0)]).Atlas;
    }

    /// <summary>Whatever a file says that is a path, from its folder or from the content's: a text that only looks like one does no harm.</summary>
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
