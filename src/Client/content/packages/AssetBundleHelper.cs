using System.Collections;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using QIR.CORVANTE.AssetBundleBuilder;

namespace QIR.CORVANTE;

/// <summary>Looks things up in an asset index, and knows how packages and their files are named.</summary>
public static partial class AssetBundleHelper
{
    /// <summary>Every asset path in an index begins so.</summary>
    public const string AssetBundleBasePath = "Assets/";

    /// <summary>Ends the name of a package that holds a view's assets.</summary>
    public const string ViewAssetSuffix = "_asset";

    public static string ComplementBasePath(string subPath) =>
        subPath.StartsWith(AssetBundleBasePath, StringComparison.Ordinal) ? subPath : AssetBundleBasePath + subPath;

    public static string RemoveBasePath(string? path) =>
        path is null ? "" : path.StartsWith(AssetBundleBasePath, StringComparison.Ordinal) ? path[AssetBundleBasePath.Length..] : path;

    public static AssetIndex.Manifest? GetManifest(AssetIndex assetIndex, string assetBundleName) => assetIndex.Index.GetValueOrDefault(assetBundleName);

    /// <summary>The package of exactly this name, or else of the first variant that there is.</summary>
    public static AssetIndex.Manifest? GetManifest(AssetIndex assetIndex, string assetBundleName, IReadOnlyList<string> variants)
    {
        if (GetManifest(assetIndex, assetBundleName) is { } manifest) return manifest;
        foreach (var variant in variants)
            if (GetManifest(assetIndex, $"{assetBundleName}.{variant}") is { } found) return found;
        return null;
    }

    public static AssetIndex.Manifest? GetManifestByFilepath(AssetIndex assetIndex, string filepath) => assetIndex.FileIndex.GetValueOrDefault(filepath);

    /// <summary>Adds a package and all that it depends on, directly or not: each once, and after the one that first named it.</summary>
    public static void GetDependencyAssetBundleNames(string? assetBundleName, AssetIndex assetIndex, List<string> dependencies, IReadOnlyList<string> variants)
    {
        if (string.IsNullOrEmpty(assetBundleName) || GetManifest(assetIndex, assetBundleName, variants) is not { } manifest) return;
        if (!dependencies.Contains(assetBundleName)) dependencies.Add(assetBundleName);
        foreach (var name in manifest.Dependencies)
            if (!dependencies.Contains(name)) GetDependencyAssetBundleNames(name, assetIndex, dependencies, variants);
    }

    /// <summary>Every asset path of the index in which the pattern is found anywhere.</summary>
    public static IEnumerable<string> GetFilepathRegex(AssetIndex assetIndex, string pattern) =>
        assetIndex.FileIndex.Keys.Where(path => Regex.IsMatch(path, pattern));

    public static string GetIndexFilename(string basename, string? appVersion) => string.IsNullOrEmpty(appVersion) ? basename : $"{basename}_{appVersion}";

    /// <summary>Whether the first version is lower than the second.</summary>
    public static bool IsVersionUp(string srcVersion, string dstVersion) => IndexJoin.IsVersionUp(srcVersion, dstVersion);

    /// <summary>Whether a package needs no download.</summary>
    /// <param name="manifest">Of the content server's index.</param>
    /// <param name="isEmbedOrNewVersion">The copy that came with the program will do while it is not outdated.</param>
    public static bool IsUsable(AssetIndex.Manifest manifest, bool isEmbedOrNewVersion)
    {
        var service = AssetBundleService.Instance;
        return isEmbedOrNewVersion && service.HasCurrentEmbed(manifest.Name) || Game.PackageCache.Has(manifest.Hash);
    }

    /// <summary>Releases every loaded asset that nothing refers to.</summary>
    public static IEnumerator UnloadUnusedAssets()
    {
        yield return Game.Assets.ReleaseUnused();
    }

    /// <summary>Where the content lies that comes with the program.</summary>
    public static string GetEmbedPath() => Game.Loop.Options.BuiltInFolder;

    /// <summary>One package for each folder of assets: its path with dashes.</summary>
    public static string PathToAssetBundleName(string path) =>
        RemoveBasePath(FileExtension().IsMatch(path) ? path[..Math.Max(0, path.LastIndexOf('/'))] : path).Replace('/', '-');

    public static string AssetBundleNameToPath(string assetBundleName) => AssetBundleBasePath + assetBundleName.Replace('-', '/');

    public static string ComputeHash(string text) => Convert.ToHexStringLower(SHA512.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>A folder or address and a file name with one slash between them.</summary>
    internal static string Join(string folder, string fileName) => folder.Length == 0 || folder.EndsWith('/') ? folder + fileName : $"{folder}/{fileName}";

    [GeneratedRegex(@"\.\w+$")]
    private static partial Regex FileExtension();
}
