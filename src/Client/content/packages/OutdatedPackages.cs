using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// What came with the program grows old: the server has newer packages of the same names. Old and new don't go together, because a new screen
/// wants its new templates and an old one those that it was made with. So all outdated packages are replaced in one moment, when their
/// successors lie on this device; until then, whatever is built in works from the old ones.
/// </summary>
public sealed partial class AssetBundleService
{
    private readonly Dictionary<string, AssetBundleLoader> successors = [];

    /// <summary>Replaces the outdated packages at once if nothing has to be fetched for that. If something turns out to be damaged, they stay.</summary>
    private IEnumerator UseNewPackagesOnDevice()
    {
        if (GetOutdated().SelectMany(GetLoadOrder).Distinct().All(IsPackageOnDevice)) yield return LoadSuccessors();
    }

    private IEnumerator LoadSuccessors()
    {
        var loading = GetOutdated().Select(GetSuccessor).ToArray();
        foreach (var loader in loading) loader.Load();
        foreach (var loader in loading) yield return loader.WaitLoad(null);
        ReplaceOutdated();
    }

    /// <summary>Only when there is a successor for each of them.</summary>
    private void ReplaceOutdated()
    {
        var outdated = GetOutdated();
        if (!Array.TrueForAll(outdated, name => successors.GetValueOrDefault(name) is { IsLoaded: true })) return;
        foreach (var name in outdated)
        {
            // Open screens may show what came from it: that goes when nobody uses it any more.
            Unload(name, unloadAllLoadedObjects: false);
            loaders[name] = successors[name];
            successors[name].Mount();
        }
        successors.Clear();
    }

    /// <summary>One that has failed may succeed now.</summary>
    private AssetBundleLoader GetSuccessor(string name) =>
        successors.GetValueOrDefault(name) is { IsFailed: false } known ? known : successors[name] = new(this, name, isSuccessor: true);

    private string[] GetOutdated() => [.. loaders.Keys.Where(IsOutdated)];

    private bool IsOutdated(string name) =>
        loaders.GetValueOrDefault(name) is EmbedAssetBundleLoader && AssetBundleHelper.GetManifest(AssetIndex, name, activeVariants) is not null
            && !HasCurrentEmbed(name);

    /// <summary>
    /// Whether a package is built in with all that it was made with, and has what is wanted. Once one of them is replaced, none will do alone.
    /// </summary>
    private bool WillDo(string name, string assetPath)
    {
        if (loaders.GetValueOrDefault(name) is not EmbedAssetBundleLoader { AssetBundle: { } package }
            || assetPath.Length > 0 && !package.Has(AssetBundleHelper.RemoveBasePath(assetPath))) return false;
        var names = new List<string>();
        AssetBundleHelper.GetDependencyAssetBundleNames(name, EmbedAssetIndex, names, activeVariants);
        return names.TrueForAll(needed => loaders.GetValueOrDefault(needed) is EmbedAssetBundleLoader { IsLoaded: true }
            && AssetBundleHelper.GetManifest(EmbedAssetIndex, needed, activeVariants)!.Dependencies.All(names.Contains));
    }
}
