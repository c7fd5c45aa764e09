using System.Collections;

namespace QIR.CORVANTE;

/// <summary>Loads assets and scenes by their paths, from whichever package contains them. Every screen gets its content in this way.</summary>
public sealed partial class AssetBundleService
{
    /// <summary>
    /// Seconds after which a failed download of optional content is repeated. A short interruption of the connection may be over by then.
    /// </summary>
    internal const float SecondTryAfter = 0.5f;

    /// <summary>
    /// Number of scenes whose content is kept by <see cref="ReadAhead(string, IEnumerable{string})"/>. The way to a live leads through three screens,
    /// and the player can go back to each.
    /// </summary>
    private const int MaxRecent = 3;

    /// <summary>
    /// The scenes that were last loaded in advance, each with its content; the latest is the last. They are kept because players often go back to a
    /// screen.
    /// </summary>
    private readonly List<(string Scene, List<object?> Content)> recent = [];

    /// <summary>
    /// Loads an asset and calls <paramref name="onLoaded"/> with it. The argument is null, and the log contains a warning, if the asset doesn't exist
    /// or is missing or damaged on the server. If the player can mend the cause, such as a lost connection, they see an error instead, and the whole
    /// step that waits for the asset ends here.
    /// </summary>
    /// <param name="assetName">Path of the asset, with or without "Assets/" at its beginning.</param>
    /// <param name="onLoaded">Called once with the asset or null.</param>
    /// <param name="onProgress">Called with 0 in each frame in which the asset is being read from its package. No other progress is known.</param>
    /// <param name="handler">Receives the progress of the packages' downloads.</param>
    /// <param name="isWanted">Called repeatedly during the load. If it returns false, the load ends without a call of onLoaded.</param>
    public IEnumerator LoadAssetAsync<T>(string? assetName, Action<T?> onLoaded, Action<float>? onProgress = null, HttpRequestHandler? handler = null,
        Func<bool>? isWanted = null) where T : Asset =>
        Load(assetName, AtlasOf<T>(), onLoaded, onProgress, handler, isWanted);

    /// <summary>
    /// Loads an asset without which the game can go on, such as a picture. After a failure it tries once more. Even if the connection is lost, this
    /// isn't an error: <paramref name="onLoaded"/> gets null, and the next call tries again.
    /// </summary>
    public IEnumerator LoadOptionalAssetAsync<T>(string? assetName, Action<T?> onLoaded, Func<bool>? isWanted = null) where T : Asset =>
        Load(assetName, AtlasOf<T>(), onLoaded, null, null, isWanted, isOptional: true);

    /// <summary>Loads a sprite from an atlas in the same package. <paramref name="atlasName"/> is the atlas's path.</summary>
    public IEnumerator LoadSpriteAsync<T>(string assetName, string atlasName, Action<T?> onLoaded, Action<float>? onProgress = null,
        HttpRequestHandler? handler = null) where T : Asset =>
        Load(assetName, atlasName, onLoaded, onProgress, handler);

    /// <summary>
    /// Returns the asset if its package is already loaded, else null. Never starts a download. If the game runs without packages, the index is empty,
    /// and the asset is read from its loose file.
    /// </summary>
    public T? LoadAsset<T>(string assetName) where T : Asset
    {
        var name = GetAssetBundleName(assetName);
        if (!UseAssetBundle && name.Length == 0) return LoadAssetFromEmbed<T>(assetName);
        if (GetLoader(name) is not { } loader) return null;
        return loader.AssetBundle is { } package ? Game.Assets.Find<T>(AssetBundleHelper.RemoveBasePath(assetName), package) : null;
    }

    /// <summary>Whether the asset exists, on this device or on the content server.</summary>
    public bool IsExistAsset(string assetName) =>
        GetAssetBundleName(assetName).Length > 0 || !UseAssetBundle && Game.Assets.Has(AssetBundleHelper.RemoveBasePath(assetName));

    /// <summary>Whether an asset, and everything that it needs, can be loaded without a download.</summary>
    public bool IsOnDevice(string assetName) => GetPackageInUse(assetName) is var package
        && (package.Length == 0 || WithDependencies(package).TrueForAll(name => GetLoader(name)?.IsLoaded ?? IsPackageOnDevice(name)));

    /// <summary>Returns the path of the scene that belongs to a view's name. If the index contains no such scene, returns the name itself.</summary>
    public string GetScenePath(string sceneName) => UseAssetBundle
        ? AssetBundleHelper.GetFilepathRegex(AssetIndex, $"/{sceneName}.{SceneFile.Extension[1..]}").FirstOrDefault() ?? sceneName
        : sceneName;

    /// <summary>
    /// Opens a scene beside those that are open, and calls <paramref name="onDone"/> with it, or with null if there is no such scene. A scene that is
    /// in no package is searched for among the built-in ones, by its path or name.
    /// </summary>
    public IEnumerator LoadSceneAsync(string scenePath, Action<Scene?>? onDone)
    {
        var name = GetPackageInUse(scenePath);
        var isWhole = false;
        yield return CheckScene(scenePath, found => isWhole = found);
        var path = AssetBundleHelper.RemoveBasePath(scenePath);
        // If a scene that replaces all open ones is being loaded, the requested scene must not open beside it. This step waits, and ends when the
        // caller's scene is closed.
        yield return Wait.While(static () => Game.Scenes.IsReplacing);
        SceneLoad? load = null;
        if ((name.Length == 0 ? BuiltInScene(path) : isWhole ? path : null) is { } found) yield return load = Game.Scenes.Load(found);
        onDone?.Invoke(load?.Scene);
    }

    /// <summary>
    /// Loads the packages that a scene needs, and reports whether the scene can be opened. It is called before an action that must not fail halfway,
    /// such as paying for a live. A scene that no package contains is reported as available, without a check whether it exists.
    /// </summary>
    public IEnumerator CheckScene(string scenePath, Action<bool> onChecked)
    {
        var name = GetPackageInUse(scenePath);
        if (name.Length > 0) yield return LoadAssetBundle(name, scenePath, null, HttpService.ConnectionGroup.Asset);
        var isWhole = CanUse(name, scenePath, out var problem);
        if (Report(problem)) yield return Step.GiveUp;
        onChecked(isWhole);
    }

    /// <summary>
    /// Loads what a scene needs in the background, so that it opens without delay later. The content is kept until <see cref="MaxRecent"/> other
    /// scenes have been loaded like this, or until <see cref="ForgetRecent"/>. An error is only reported when the scene is opened.
    /// </summary>
    /// <param name="pictures">Paths of sprites that the scene will show.</param>
    public void ReadAhead(string scenePath, IEnumerable<string> pictures)
    {
        var content = new List<object?>();
        recent.RemoveAll(known => known.Scene == scenePath);
        if (recent.Count == MaxRecent) recent.RemoveAt(0);
        recent.Add((scenePath, content));
        StartStep(ReadAhead(scenePath, content));
        // The paths are copied to an array at once, because the records from which they are calculated may change during the load.
        StartStep(ReadPicturesAhead([.. pictures], content));
    }

    /// <summary>
    /// Downloads packages that the player will probably need soon. It loads one after the other, to leave the connection to urgent downloads, and
    /// ends if the connection is lost.
    /// </summary>
    public IEnumerator FetchAhead(IEnumerable<string> paths)
    {
        foreach (var name in paths.Select(GetPackageInUse).Where(static name => name.Length > 0).Distinct())
        {
            yield return LoadAssetBundle(name, "", null, HttpService.ConnectionGroup.Ahead);
            CanUse(name, "", out var problem);
            if (problem.Kind != ErrorKind.Other) yield break;
        }
    }

    /// <summary>
    /// Releases the content of all scenes that were loaded in advance, except the latest one. Called by screens that need much memory.
    /// </summary>
    public void ForgetRecent() => recent.RemoveRange(0, Math.Max(0, recent.Count - 1));

    /// <param name="atlasName">
    /// Path of the atlas that contains the sprite, in the sprite's package. Empty for the first atlas of that package, null if the asset is not a
    /// sprite.
    /// </param>
    /// <param name="handler">Receives the progress of the packages' downloads.</param>
    /// <param name="isWanted">Called repeatedly during the load. If it returns false, the load ends without a call of onLoaded.</param>
    /// <param name="isOptional">Whether the game can go on without the asset, so that a failure is not an error.</param>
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
            // A failure that took as long as the timeout isn't followed by a second attempt, which might take as long again.
            if (isOptional && Game.Time.RealNow - begin < Timeouts.OptionalSilence && HasFailed(name))
            {
                yield return Wait.Seconds(SecondTryAfter);
                if (isWanted?.Invoke() != false) yield return LoadAssetBundle(name, assetName, handler, GroupOf<T>(isOptional), isWanted);
            }
            if (isWanted?.Invoke() == false) yield break;
            var isWhole = CanUse(name, assetName, out var problem);
            if (!isOptional && Report(problem)) yield return Step.GiveUp;
            if (problem.Kind != ErrorKind.Other) Game.Log.Warning(problem.Text);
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
        if (CanUse(name, scenePath, out _)) content.Add(Game.Scenes.ReadAhead(AssetBundleHelper.RemoveBasePath(scenePath)));
    }

    /// <summary>Loads pictures one after the other, because several at once could disturb the animations on the screen.</summary>
    private IEnumerator ReadPicturesAhead(IEnumerable<string> paths, List<object?> content)
    {
        foreach (var path in paths)
        {
            var name = GetPackageInUse(path);
            if (name.Length == 0) continue;
            yield return LoadAssetBundle(name, path, null, HttpService.ConnectionGroup.Picture);
            if (CanUse(name, path, out _) && GetLoader(name)?.AssetBundle is { } package)
                yield return LoadSpriteAsyncFromAssetBundle(AssetBundleHelper.ComplementBasePath(path), package, null, content.Add, "");
        }
    }

    private static string? BuiltInScene(string pathOrName) => Game.Assets.BuiltInPaths.FirstOrDefault(path =>
        path.EndsWith(SceneFile.Extension, StringComparison.Ordinal)
        && (path == pathOrName
            || path.AsSpan(0, path.Length - SceneFile.Extension.Length) is var name
                && (name.SequenceEqual(pathOrName) || Path.GetFileName(name).SequenceEqual(pathOrName))));

    /// <summary>Finds a built-in asset by its path, with or without the file's extension.</summary>
    private static T? LoadAssetFromEmbed<T>(string assetPath) where T : Asset =>
        Game.Assets.FindBuiltIn(AssetBundleHelper.RemoveBasePath(assetPath)) is { } found ? Game.Assets.Find<T>(found) : null;

    /// <summary>Reads an asset from a loaded package in the background, without delaying the frames.</summary>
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

    /// <summary>
    /// Loads a sprite from an atlas of the package, where it has the name of its file. If <paramref name="atlasName"/> (the atlas's path) is empty,
    /// the package's first atlas is used. If there is none, the sprite is read from its own file.
    /// </summary>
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

    /// <summary>Paths of all assets that can be loaded. If an asset is missing, the log suggests the most similar path.</summary>
    private IEnumerable<string> Paths => AssetIndex.FileIndex.Keys.Select(AssetBundleHelper.RemoveBasePath).Concat(Game.Assets.BuiltInPaths);

    private bool IsPackageOnDevice(string name) =>
        AssetBundleHelper.GetManifest(AssetIndex, name, activeVariants) is { } manifest && AssetBundleHelper.IsUsable(manifest, isEmbedOrNewVersion: true);

    private string GetPackageInUse(string assetName) => UseAssetBundle ? GetAssetBundleName(assetName) : "";

    /// <summary>
    /// Returns the argument atlasName for <see cref="Load{T}"/>: empty for a sprite, which may be in its package's atlas, and null for other assets.
    /// </summary>
    private static string? AtlasOf<T>() => typeof(T) == typeof(Sprite) ? "" : null;

    private static HttpService.ConnectionGroup GroupOf<T>(bool isOptional) =>
        typeof(T) == typeof(Sprite) || typeof(T) == typeof(Texture) ? HttpService.ConnectionGroup.Picture
            : isOptional ? HttpService.ConnectionGroup.Optional
            : HttpService.ConnectionGroup.Asset;
}
