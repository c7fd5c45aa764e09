using System.Collections;

namespace QIR.CORVANTE;

/// <summary>The road by which every screen gets its content: assets and scenes by path, whatever package they lie in.</summary>
public sealed partial class AssetBundleService
{
    /// <summary>Seconds after which something is tried once more that nobody is stopped for: a line that is gone for a moment is there again.</summary>
    internal const float SecondTryAfter = 0.5f;

    /// <summary>Three steps to the stage, and each leads back to the one before.</summary>
    private const int MostRecent = 3;

    /// <summary>What the newest scenes that were read ahead need, the latest last: players go back as often as on.</summary>
    private readonly List<(string Scene, List<object?> Content)> recent = [];

    /// <summary>
    /// Loads an asset and hands it over once. Where there is none, none is handed over, and also where an index lists one that the server doesn't
    /// have, or has damaged: the log warns of that. Only what the player can mend, such as a lost connection, is an error, and then nobody is called.
    /// </summary>
    /// <param name="assetName">The path, with or without "Assets/" before it.</param>
    /// <param name="onLoaded">Gets the asset.</param>
    /// <param name="onProgress">Hears in every frame how far the asset is, from 0 to 1, once its package is there.</param>
    /// <param name="handler">Collects the progress of the packages.</param>
    /// <param name="isWanted">Asked while the asset is on its way; when it says no, the asset is left alone and nobody is called.</param>
    public IEnumerator LoadAssetAsync<T>(string? assetName, Action<T?> onLoaded, Action<float>? onProgress = null, HttpRequestHandler? handler = null,
        Func<bool>? isWanted = null) where T : Asset =>
        Load(assetName, AtlasOf<T>(), onLoaded, onProgress, handler, isWanted);

    /// <summary>
    /// The same for what nobody is stopped for, even without a connection: what a player only looks at. It is tried twice, and whoever asks next has
    /// it loaded anew.
    /// </summary>
    public IEnumerator LoadOptionalAssetAsync<T>(string? assetName, Action<T?> onLoaded, Func<bool>? isWanted = null) where T : Asset =>
        Load(assetName, AtlasOf<T>(), onLoaded, null, null, isWanted, isOptional: true);

    /// <summary>The same for a sprite of a given atlas.</summary>
    public IEnumerator LoadSpriteAsync<T>(string assetName, string atlasName, Action<T?> onLoaded, Action<float>? onProgress = null,
        HttpRequestHandler? handler = null) where T : Asset =>
        Load(assetName, atlasName, onLoaded, onProgress, handler);

    /// <summary>The asset at once, when its package is loaded; otherwise none. It never starts a download.</summary>
    public T? LoadAsset<T>(string assetName) where T : Asset
    {
        var name = GetAssetBundleName(assetName);
        if (!UseAssetBundle && name.Length == 0) return LoadAssetFromEmbed<T>(assetName);
        if (GetLoader(name) is not { } loader) return null;
        return loader.AssetBundle is { } package ? Game.Assets.Find<T>(AssetBundleHelper.RemoveBasePath(assetName), package) : null;
    }

    /// <summary>Whether a package holds the asset.</summary>
    public bool IsExistAsset(string assetName) =>
        GetAssetBundleName(assetName).Length > 0 || !UseAssetBundle && Game.Assets.Has(AssetBundleHelper.RemoveBasePath(assetName));

    /// <summary>Whether an asset and all that it needs can be loaded without waiting for a download.</summary>
    public bool IsOnDevice(string assetName) => GetPackageInUse(assetName) is var package
        && (package.Length == 0 || GetLoadOrder(package).TrueForAll(name => GetLoader(name)?.IsLoaded ?? IsPackageOnDevice(name)));

    /// <summary>The scene path of a view's name: the first in the index, or else the name itself.</summary>
    public string GetScenePath(string sceneName) => UseAssetBundle
        ? AssetBundleHelper.GetFilepathRegex(AssetIndex, $"/{sceneName}.{SceneFile.Extension[1..]}").FirstOrDefault() ?? sceneName
        : sceneName;

    /// <summary>
    /// Opens a scene on top of the others and hands it over; none when there is no such scene. One that no package lists is looked for among
    /// those that came with the program, by its path or its name.
    /// </summary>
    public IEnumerator LoadSceneAsync(string scenePath, Action<Scene?>? onDone)
    {
        var name = GetPackageInUse(scenePath);
        var isWhole = false;
        yield return CheckScene(scenePath, found => isWhole = found);
        var path = AssetBundleHelper.RemoveBasePath(scenePath);
        // Whoever asks now goes with all the rest, and what he asked for must not open beside the new scene.
        yield return Wait.While(static () => Game.Scenes.IsReplacing);
        SceneLoad? load = null;
        if ((name.Length == 0 ? BuiltInScene(path) : isWhole ? path : null) is { } found) yield return load = Game.Scenes.Load(found);
        onDone?.Invoke(load?.Scene);
    }

    /// <summary>Fetches what a scene needs, and tells whether it can be opened: for what must not fail any more once it has begun.</summary>
    public IEnumerator CheckScene(string scenePath, Action<bool> onChecked)
    {
        var name = GetPackageInUse(scenePath);
        if (name.Length > 0) yield return LoadAssetBundle(name, scenePath, null, HttpService.ConnectionGroup.Asset);
        var isWhole = IsWhole(name, scenePath, out var problem);
        if (problem.Length > 0) throw new InvalidDataException(problem);
        onChecked(isWhole);
    }

    /// <summary>
    /// Loads beside the running frames what a scene will need, so that it opens without delay. It stays loaded until a few others have been
    /// read, or <see cref="ForgetRecent"/>. A failure shows when the scene is opened.
    /// </summary>
    /// <param name="scenePath">The scene.</param>
    /// <param name="pictures">Sprites that will be shown in it.</param>
    public void ReadAhead(string scenePath, IEnumerable<string> pictures)
    {
        var content = new List<object?>();
        recent.RemoveAll(known => known.Scene == scenePath);
        if (recent.Count == MostRecent) recent.RemoveAt(0);
        recent.Add((scenePath, content));
        StartStep(ReadAhead(scenePath, content));
        // Records by which they are found may change meanwhile.
        StartStep(ReadPicturesAhead([.. pictures], content));
    }

    /// <summary>
    /// Brings to this device what the player will want soon, one after the other, so that the line is free for what he waits for. It ends when the
    /// connection is lost: whoever really wants the rest asks anew.
    /// </summary>
    public IEnumerator FetchAhead(IEnumerable<string> paths)
    {
        foreach (var name in paths.Select(GetPackageInUse).Where(static name => name.Length > 0).Distinct())
        {
            yield return LoadAssetBundle(name, "", null, HttpService.ConnectionGroup.Ahead);
            if (GetProblem(name).Length > 0) yield break;
        }
    }

    /// <summary>Holds only what the newest one needs, for a screen that wants all the memory.</summary>
    public void ForgetRecent() => recent.RemoveRange(0, Math.Max(0, recent.Count - 1));

    /// <param name="assetName">The path.</param>
    /// <param name="atlasName">Of a sprite: empty for the package's own.</param>
    /// <param name="onLoaded">Gets the asset.</param>
    /// <param name="onProgress">Hears how far the asset is.</param>
    /// <param name="handler">Collects the progress of the packages.</param>
    /// <param name="isWanted">Asked while it is on its way.</param>
    /// <param name="isOptional">Nobody is stopped for it.</param>
    private IEnumerator Load<T>(string? assetName, string? atlasName, Action<T?> onLoaded, Action<float>? onProgress, HttpRequestHandler? handler,
        Func<bool>? isWanted = null, bool isOptional = false) where T : Asset
    {
        if (string.IsNullOrEmpty(assetName))
        {
            onLoaded(null);
            yield break;
        }
        AssetPackage? package = null;
        var name = GetPackageInUse(assetName);
        if (name.Length > 0)
        {
            var begin = Game.Time.RealNow;
            yield return LoadAssetBundle(name, assetName, handler, GroupOf<T>(isOptional), isWanted);
            // Where nothing has come for so long, nobody waits as long again.
            if (isOptional && Game.Time.RealNow - begin < Patience.OptionalSilence && HasFailed(name))
            {
                yield return Wait.Seconds(SecondTryAfter);
                if (isWanted?.Invoke() != false) yield return LoadAssetBundle(name, assetName, handler, GroupOf<T>(isOptional), isWanted);
            }
            if (isWanted?.Invoke() == false) yield break;
            var isWhole = IsWhole(name, assetName, out var problem);
            if (problem.Length > 0 && !isOptional) throw new InvalidDataException(problem);
            if (problem.Length > 0) Game.Log.Warning(problem);
            if (!isWhole)
            {
                onLoaded(null);
                yield break;
            }
            package = GetLoader(name)?.AssetBundle;
        }
        var path = AssetBundleHelper.ComplementBasePath(assetName);
        Asset? asset = null;
        if (package is null) asset = name.Length > 0 ? null : LoadAssetFromEmbed<T>(assetName);
        else if (atlasName is not null) yield return LoadSpriteAsyncFromAssetBundle(path, package, onProgress, loaded => asset = loaded, atlasName);
        else yield return LoadAssetAsyncFromAssetBundle<T>(path, package, onProgress, loaded => asset = loaded);
        if (isWanted?.Invoke() == false) yield break;
        if (asset is not T) Game.Log.Missing(typeof(T).Name, AssetBundleHelper.RemoveBasePath(assetName), Paths);
        onLoaded(asset as T);
    }

    private IEnumerator ReadAhead(string scenePath, List<object?> content)
    {
        var name = GetPackageInUse(scenePath);
        if (name.Length > 0) yield return LoadAssetBundle(name, scenePath, null, HttpService.ConnectionGroup.Asset);
        if (IsWhole(name, scenePath, out _)) content.Add(Game.Scenes.ReadAhead(AssetBundleHelper.RemoveBasePath(scenePath)));
    }

    /// <summary>One after the other, so that what still moves on the screen goes on smoothly.</summary>
    private IEnumerator ReadPicturesAhead(IEnumerable<string> paths, List<object?> content)
    {
        foreach (var path in paths)
        {
            var name = GetPackageInUse(path);
            if (name.Length == 0) continue;
            yield return LoadAssetBundle(name, path, null, HttpService.ConnectionGroup.Picture);
            if (IsWhole(name, path, out _) && GetLoader(name)?.AssetBundle is { } package)
                yield return LoadSpriteAsyncFromAssetBundle(AssetBundleHelper.ComplementBasePath(path), package, null, content.Add, "");
        }
    }

    private static string? BuiltInScene(string pathOrName) => Game.Assets.BuiltInPaths.FirstOrDefault(path =>
        path.EndsWith(SceneFile.Extension, StringComparison.Ordinal)
        && (path == pathOrName
            || path.AsSpan(0, path.Length - SceneFile.Extension.Length) is var name
                && (name.SequenceEqual(pathOrName) || Path.GetFileName(name).SequenceEqual(pathOrName))));

    /// <summary>Built-in assets are found with and without their extension.</summary>
    private static T? LoadAssetFromEmbed<T>(string assetPath) where T : Asset =>
        Game.Assets.FindBuiltIn(AssetBundleHelper.RemoveBasePath(assetPath)) is { } found ? Game.Assets.Find<T>(found) : null;

    /// <summary>The asset is read and unpacked beside the running frames.</summary>
    private static IEnumerator LoadAssetAsyncFromAssetBundle<T>(string assetPath, AssetPackage assetBundle, Action<float>? onProgress, Action<T?> onLoaded)
        where T : Asset
    {
        var load = Game.Assets.Begin<T>(AssetBundleHelper.RemoveBasePath(assetPath), assetBundle);
        while (!load.IsDone)
        {
            onProgress?.Invoke(0);
            yield return null;
        }
        T? asset = null;
        try
        {
            asset = load.Asset;
        }
        catch (Exception exception) when (exception is InvalidDataException or IOException)
        {
            Game.Log.Warning(exception.Message);
        }
        onLoaded(asset);
    }

    /// <summary>From the package's atlas, when it has one, by the file's name.</summary>
    private static IEnumerator LoadSpriteAsyncFromAssetBundle(string assetPath, AssetPackage assetBundle, Action<float>? onProgress, Action<Sprite?> onLoaded,
        string atlasName)
    {
        if (atlasName.Length == 0)
            atlasName = assetBundle.Paths.FirstOrDefault(static path => path.EndsWith(SpriteAtlas.Extension, StringComparison.Ordinal)) ?? "";
        if (atlasName.Length == 0)
        {
            yield return LoadAssetAsyncFromAssetBundle(assetPath, assetBundle, onProgress, onLoaded);
            yield break;
        }
        SpriteAtlas? atlas = null;
        yield return LoadAssetAsyncFromAssetBundle<SpriteAtlas>(atlasName, assetBundle, onProgress, loaded => atlas = loaded);
        onLoaded(atlas?.GetSprite(Path.GetFileNameWithoutExtension(assetPath)));
    }

    /// <summary>All that can be asked for.</summary>
    private IEnumerable<string> Paths => AssetIndex.FileIndex.Keys.Select(AssetBundleHelper.RemoveBasePath).Concat(Game.Assets.BuiltInPaths);

    private bool IsPackageOnDevice(string name) =>
        AssetBundleHelper.GetManifest(AssetIndex, name, activeVariants) is { } manifest && AssetBundleHelper.IsUsable(manifest, isEmbedOrNewVersion: true);

    private string GetPackageInUse(string assetName) => UseAssetBundle ? GetAssetBundleName(assetName) : "";

    /// <summary>A sprite may lie in an atlas.</summary>
    private static string? AtlasOf<T>() => typeof(T) == typeof(Sprite) ? "" : null;

    private static HttpService.ConnectionGroup GroupOf<T>(bool isOptional) =>
        typeof(T) == typeof(Sprite) || typeof(T) == typeof(Texture) ? HttpService.ConnectionGroup.Picture
            : isOptional ? HttpService.ConnectionGroup.Optional
            : HttpService.ConnectionGroup.Asset;
}
