using System.Collections;

namespace QIR.CORVANTE;

/// <summary>Finds the atlas of a sprite whose own package does not hold it. The atlas's package has to be loaded already.</summary>
public sealed class SpriteAtlasService : SingletonComponent<SpriteAtlasService>
{
    /// <summary>The engine's request; it may come from any thread.</summary>
    public void OnSpriteAtlasRequested(string tag, Action<SpriteAtlas?> callback) => LoadSpriteAtlas(tag, callback);

    /// <summary>Answers before it returns, with none where there is none.</summary>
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
        var name = tag + SpriteAtlas.Extension;
        return FindIn(tag) ?? FindIn(tag + AssetBundleHelper.ViewAssetSuffix) ?? AssetBundleHelper.GetFilepathRegex(service.AssetIndex, name).FirstOrDefault()
            ?? "";

        string? FindIn(string package) =>
            service.AssetIndex.Index.GetValueOrDefault(package)?.AssetPaths.FirstOrDefault(path => path.EndsWith(name, StringComparison.Ordinal));
    }
}
