using QIR.CORVANTE;
using Tivane.Engine;

namespace Tivane.ContentBuilder;

/// <summary>A package that is to be made: the assets of a folder, with the pictures that lie in its atlases.</summary>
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

    /// <summary>All that it holds, as the index lists it.</summary>
    public IEnumerable<string> AssetPaths => (Atlas is null ? paths : paths.Append(Atlas)).Select(AssetBundleHelper.ComplementBasePath);

    /// <summary>The packages that hold what its assets need.</summary>
    public string[] Dependencies { get; private set; } = [];

    public string Fingerprint => assets.FingerprintOf(paths);

    /// <summary>By which its pictures can be asked for by name; none when a name could mean several, or a picture lies elsewhere.</summary>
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

    /// <summary>A picture goes with its atlas: apart, a new one could meet an old one.</summary>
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
