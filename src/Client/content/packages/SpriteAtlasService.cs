using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// Finds sprite atlases by name in the packages that are already loaded. A sprite's file contains the path of its atlas; this service is asked for
/// the atlas if there is no texture at that path.
/// </summary>
public sealed class SpriteAtlasService : SingletonComponent<SpriteAtlasService>
{
    /// <summary>Handles <see cref="Assets.AtlasRequested"/>, which can be raised on any thread.</summary>
    public void OnSpriteAtlasRequested(string tag, Action<SpriteAtlas?> callback) => LoadSpriteAtlas(tag, callback);

    /// <summary>Finds an atlas by its name. The callback runs before the method returns; its argument is null if there is no such atlas.</summary>
    public void LoadSpriteAtlas(string tag, Action<SpriteAtlas?> callback)
    {
        SpriteAtlas? atlas = null;
        if (AssetBundleService.IsValid && AssetBundleService.Instance is { UseAssetBundle: true } service)
        {
            var path = FindPath(service, tag);
            if (path.Length > 0) atlas = service.LoadAsset<SpriteAtlas>(path);
            else Game.Log.Line(tag);
        }
        callback(atlas);
    }

    protected override IEnumerator OnInitialize()
    {
        Game.Assets.AtlasRequested += OnSpriteAtlasRequested;
        yield break;
    }

    protected override void OnFinalize() => Game.Assets.AtlasRequested -= OnSpriteAtlasRequested;

    private static string FindPath(AssetBundleService service, string tag)
    {
        // The package is usually named like the atlas, with or without the suffix of a view's assets. Otherwise all packages are searched.
        var name = tag + SpriteAtlas.Extension;
        return FindIn(tag) ?? FindIn(tag + AssetBundleHelper.ViewAssetSuffix) ?? AssetBundleHelper.GetFilepathRegex(service.AssetIndex, name).FirstOrDefault()
            ?? "";

        string? FindIn(string package) =>
            service.AssetIndex.Index.GetValueOrDefault(package)?.AssetPaths.FirstOrDefault(path => path.EndsWith(name, StringComparison.Ordinal));
    }
}
