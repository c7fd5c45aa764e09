using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// Replaces built-in packages of which the content server has newer ones. Old and new packages can't be mixed, because a scene needs the templates
/// with which it was made. So all outdated packages are replaced at once, when all newer ones are on this device. Until then the old ones are used.
/// </summary>
public sealed partial class AssetBundleService
{
    /// <summary>The loaders of the newer packages, by package name, until these replace the outdated ones.</summary>
    private readonly Dictionary<string, AssetBundleLoader> successors = [];

    /// <summary>
    /// Replaces the outdated packages if all newer ones are already on this device. If one of those can't be loaded, the old ones remain in use.
    /// </summary>
    private IEnumerator UseNewPackagesOnDevice()
    {
        if (GetOutdated().SelectMany(WithDependencies).Distinct().All(IsPackageOnDevice)) yield return LoadSuccessors();
    }

    private IEnumerator LoadSuccessors()
    {
        var loading = GetOutdated().Select(GetSuccessor).ToArray();
        foreach (var loader in loading) loader.Load();
        foreach (var loader in loading) yield return loader.WaitLoad(null);
        ReplaceOutdated();
    }

    /// <summary>Replaces all outdated packages by their successors, but only if every successor is loaded.</summary>
    private void ReplaceOutdated()
    {
        var outdated = GetOutdated();
        if (!Array.TrueForAll(outdated, name => successors.GetValueOrDefault(name) is { IsLoaded: true })) return;
        foreach (var name in outdated)
        {
            // Open screens may still show assets of the old package. These assets are only unloaded when nothing uses them any more.
            Unload(name, unloadAllLoadedObjects: false);
            loaders[name] = successors[name];
            successors[name].Mount();
        }
        successors.Clear();
    }

    /// <summary>Returns the loader of the package that replaces an outdated one. If an earlier loader has failed, a new one tries again.</summary>
    private AssetBundleLoader GetSuccessor(string name) =>
        successors.GetValueOrDefault(name) is { IsFailed: false } known ? known : successors[name] = new(this, name, isSuccessor: true);

    private string[] GetOutdated() => [.. loaders.Keys.Where(IsOutdated)];

    private bool IsOutdated(string name) =>
        loaders.GetValueOrDefault(name) is EmbedAssetBundleLoader && AssetBundleHelper.GetManifest(AssetIndex, name, activeVariants) is not null
            && !HasCurrentEmbed(name);

    /// <summary>
    /// Whether a built-in package can be used even if the server has a newer one: it contains the asset, and every package on which it depends is
    /// still the built-in one too.
    /// </summary>
    private bool IsBuiltInSufficient(string name, string assetPath)
    {
        if (loaders.GetValueOrDefault(name) is not EmbedAssetBundleLoader { AssetBundle: { } package }
            || assetPath.Length > 0 && !package.Has(AssetBundleHelper.RemoveBasePath(assetPath))) return false;
        var names = new List<string>();
        AssetBundleHelper.GetDependencyAssetBundleNames(name, EmbedAssetIndex, names, activeVariants);
        // The names don't include dependencies that aren't built in. A package with such a dependency can't be used.
        return names.TrueForAll(needed => loaders.GetValueOrDefault(needed) is EmbedAssetBundleLoader { IsLoaded: true }
            && AssetBundleHelper.GetManifest(EmbedAssetIndex, needed, activeVariants)!.Dependencies.All(names.Contains));
    }
}
