using QIR.CORVANTE;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>
/// A package (archive with assets) that is about to be built. It contains the assets of a folder, and all pictures that lie in its texture atlases.
/// </summary>
public sealed class PackageDraft
{
    private readonly BuiltAssets assets;
    private readonly string[] paths;

    private PackageDraft(string folder, string name, IEnumerable<string> paths, BuiltAssets assets)
    {
        (Folder, Name, this.assets) = (folder, name, assets);
        this.paths = [.. paths.Order(StringComparer.Ordinal)];
        Atlas = FindAtlas();
    }

    public string Folder { get; }

    public string Name { get; }

    /// <summary>Paths of all assets in the package, as its index entry lists them.</summary>
    public IEnumerable<string> AssetPaths => (Atlas is null ? paths : paths.Append(Atlas)).Select(AssetBundleHelper.ComplementBasePath);

    /// <summary>Names of the packages that contain assets to which this package's assets refer.</summary>
    public string[] Dependencies { get; private set; } = [];

    public string Fingerprint => assets.FingerprintOf(paths);

    /// <summary>
    /// Path of the sprite atlas, an extra asset through which the game can load the package's pictures by name. Null if two pictures have the same
    /// name, or if they don't all lie in one texture.
    /// </summary>
    private string? Atlas { get; }

    public static IReadOnlyList<PackageDraft> In(BuiltAssets assets, PackageRules rules)
    {
        var drafts = assets.Paths.Where(path => !rules.IsAside(path) && !rules.IsProgram(path)).GroupBy(path => FolderOf(path, assets, rules))
            .OrderBy(static group => group.Key, StringComparer.Ordinal).Select(group => new PackageDraft(group.Key, rules.NameOf(group.Key), group, assets))
            .ToArray();
        var places = drafts.SelectMany(static draft => draft.paths.Select(path => (path, draft))).ToDictionary();
        foreach (var draft in drafts)
            draft.Dependencies = [.. draft.paths.SelectMany(assets.NeedsOf).Select(path => places.GetValueOrDefault(path)).OfType<PackageDraft>()
                .Where(other => other != draft).Select(static other => other.Name).Distinct().Order(StringComparer.Ordinal)];
        return drafts;
    }

    public byte[] Make()
    {
        var files = paths.Select(path => (path, assets.Read(path)));
        return AssetPackage.Write(Atlas is null ? files : files.Append((Atlas, SpriteAtlas.Write(assets.AtlasOf(Pictures.First()), Pictures))));
    }

    private IEnumerable<string> Pictures => paths.Where(static path => path.EndsWith(".png", StringComparison.Ordinal));

    /// <summary>
    /// Returns the folder whose package contains the asset. A picture is always in the same package as its atlas. Otherwise a client could combine a
    /// new picture with an old atlas.
    /// </summary>
    private static string FolderOf(string path, BuiltAssets assets, PackageRules rules)
    {
        if (assets.AtlasOf(path) is { Length: > 0 } atlas) path = atlas;
        return rules.PlaceOf(path);
    }

    private string? FindAtlas()
    {
        if (Pictures.Select(assets.AtlasOf).Distinct().ToArray() is not [{ Length: > 0 } only]) return null;
        return Pictures.DistinctBy(Path.GetFileName).Count() == Pictures.Count() ? Path.ChangeExtension(only, SpriteAtlas.Extension) : null;
    }
}
