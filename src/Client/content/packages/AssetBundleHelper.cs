using System.Collections;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using QIR.CORVANTE.AssetBundleBuilder;

namespace QIR.CORVANTE;

/// <summary>Finds entries in an asset index, and converts between the paths of assets and the names of their packages.</summary>
public static partial class AssetBundleHelper
{
    /// <summary>The prefix of every asset path in an index.</summary>
    public const string AssetBundleBasePath = "Assets/";

    /// <summary>The end of a package's name, if the package contains the assets of a view.</summary>
    public const string ViewAssetSuffix = "_asset";

    public static string ComplementBasePath(string subPath) =>
        subPath.StartsWith(AssetBundleBasePath, StringComparison.Ordinal) ? subPath : AssetBundleBasePath + subPath;

    public static string RemoveBasePath(string? path) =>
        path is null ? "" : path.StartsWith(AssetBundleBasePath, StringComparison.Ordinal) ? path[AssetBundleBasePath.Length..] : path;

    public static AssetIndex.Manifest? GetManifest(AssetIndex assetIndex, string assetBundleName) => assetIndex.Index.GetValueOrDefault(assetBundleName);

    /// <summary>Returns the package with exactly this name, or else the first of the variants that exists. Null if there is none.</summary>
    public static AssetIndex.Manifest? GetManifest(AssetIndex assetIndex, string assetBundleName, IReadOnlyList<string> variants)
    {
        if (GetManifest(assetIndex, assetBundleName) is { } manifest) return manifest;
        foreach (var variant in variants)
            if (GetManifest(assetIndex, $"{assetBundleName}.{variant}") is { } found) return found;
        return null;
    }

    public static AssetIndex.Manifest? GetManifestByFilepath(AssetIndex assetIndex, string filepath) => assetIndex.FileIndex.GetValueOrDefault(filepath);

    /// <summary>
    /// Adds a package and all packages on which it depends, directly or indirectly. Each is added once; if the list was empty, the package itself is
    /// the first.
    /// </summary>
    public static void GetDependencyAssetBundleNames(string? assetBundleName, AssetIndex assetIndex, List<string> dependencies, IReadOnlyList<string> variants)
    {
        if (string.IsNullOrEmpty(assetBundleName) || GetManifest(assetIndex, assetBundleName, variants) is not { } manifest) return;
        if (!dependencies.Contains(assetBundleName)) dependencies.Add(assetBundleName);
        foreach (var name in manifest.Dependencies)
            if (!dependencies.Contains(name)) GetDependencyAssetBundleNames(name, assetIndex, dependencies, variants);
    }

    /// <summary>Returns all asset paths of the index in which the regular expression matches.</summary>
    public static IEnumerable<string> GetFilepathRegex(AssetIndex assetIndex, string pattern) =>
        assetIndex.FileIndex.Keys.Where(path => Regex.IsMatch(path, pattern));

    public static string GetIndexFilename(string basename, string? appVersion) => string.IsNullOrEmpty(appVersion) ? basename : $"{basename}_{appVersion}";

    /// <summary>Whether the first version is lower than the second.</summary>
    public static bool IsVersionUp(string srcVersion, string dstVersion) => IndexJoin.IsVersionUp(srcVersion, dstVersion);

    /// <summary>Whether a package can be used without a download.</summary>
    /// <param name="manifest">The package's entry in the content server's index.</param>
    /// <param name="isEmbedOrNewVersion">Whether the built-in copy counts too, if the content server has no newer one.</param>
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

    /// <summary>Returns the folder that contains the built-in content.</summary>
    public static string GetEmbedPath() => Game.Loop.Options.BuiltInFolder;

    /// <summary>Returns the name of the package that contains a file or folder. It is the folder's path, with dashes instead of slashes.</summary>
    public static string PathToAssetBundleName(string path) =>
        RemoveBasePath(FileExtension().IsMatch(path) ? path[..Math.Max(0, path.LastIndexOf('/'))] : path).Replace('/', '-');

    public static string AssetBundleNameToPath(string assetBundleName) => AssetBundleBasePath + assetBundleName.Replace('-', '/');

    public static string ComputeHash(string text) => Convert.ToHexStringLower(SHA512.HashData(Encoding.UTF8.GetBytes(text)));

    /// <summary>Joins a folder or URL and a file name with a slash, unless the folder is empty or ends with a slash.</summary>
    internal static string Join(string folder, string fileName) => folder.Length == 0 || folder.EndsWith('/') ? folder + fileName : $"{folder}/{fileName}";

    [GeneratedRegex(@"\.\w+$")]
    private static partial Regex FileExtension();
}
