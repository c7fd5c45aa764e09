namespace Tivane.Engine;

public enum SceneMode
{
    /// <summary>The new scene opens on top of the open ones.</summary>
    Add,

    /// <summary>All open scenes are closed before the new one opens.</summary>
    Replace,
}

/// <summary>A scene that is being loaded. A step can yield it to wait for the end, and then use <see cref="Scene"/>.</summary>
public sealed class SceneLoad : IWaitable
{
    /// <summary>
    /// How many textures of the whole game had ever been queued for upload to the graphics card when the scene's file was read. Once so many are
    /// uploaded, the scene's textures are among them.
    /// </summary>
    private int? texturesToSend;

    internal SceneLoad(string path, SceneMode mode) => (Path, Mode, File) = (path, mode, Game.Jobs.Run(() => Read(path)));

    public string Path { get; }

    public bool IsDone { get; internal set; }

    /// <summary>The open scene, with all its components started. Null until the end of loading, and if the scene could not be loaded.</summary>
    public Scene? Scene { get; internal set; }

    internal SceneMode Mode { get; }

    internal Job<SceneFile?> File { get; }

    /// <summary>Whether the scene can be built: its file and assets are loaded, and the textures have been sent to the graphics card.</summary>
    internal bool IsReady => File.IsDone && Game.Assets.NewTextures.HasSent(texturesToSend ??= Game.Assets.NewTextures.Count);

    internal static SceneFile? Read(string path)
    {
        var file = Game.Assets.Find<SceneFile>(path);
        file?.Preload();
        return file;
    }
}

/// <summary>A scene that is being closed. Done once <c>OnDestroy</c> has been called on all its components.</summary>
public sealed class SceneUnload : IWaitable
{
    public bool IsDone { get; internal set; }
}

/// <summary>Opens, lists and closes scenes. A scene opened later is drawn above the earlier ones.</summary>
public sealed class Scenes
{
    private readonly List<Scene> open = [];
    private readonly List<SceneLoad> loading = [];
    private readonly List<SceneUnload> unloading = [];

    /// <summary>All open scenes, in the order in which they were opened.</summary>
    public IReadOnlyList<Scene> Open => open;

    /// <summary>Whether any scene is still being loaded.</summary>
    public bool IsLoading => loading.Count > 0;

    /// <summary>Whether a scene is being loaded that will close all open ones (<see cref="SceneMode.Replace"/>).</summary>
    public bool IsReplacing => loading.Exists(static load => load.Mode == SceneMode.Replace);

    /// <summary>
    /// Changes whenever any open scene changes, or a scene opens or closes. Caches over all scenes compare it to find out whether they are outdated.
    /// </summary>
    public int Version
    {
        get
        {
            var version = closedVersions;
            foreach (var scene in open) version += scene.Version;
            return version;
        }
    }

    /// <summary>What the closed scenes add to <see cref="Version"/>, so that it never returns to an earlier value.</summary>
    private int closedVersions;

    /// <summary>
    /// Loads a scene on a background thread. Once it is loaded, it is built at the beginning of a frame: all its objects are created, all components
    /// are started, and only then is the <see cref="SceneLoad"/> done. Scenes load in parallel, but open in the order of the calls.
    /// </summary>
    public SceneLoad Load(string path, SceneMode mode = SceneMode.Add)
    {
        var load = new SceneLoad(path, mode);
        loading.Add(load);
        return load;
    }

    /// <summary>
    /// Loads a scene's file and assets on a background thread, so that the scene opens without delay later. They stay in memory as long as the caller
    /// keeps the returned job.
    /// </summary>
    public Job<SceneFile?>? ReadAhead(string pathOrName) => PathOf(pathOrName) is { } path ? Game.Jobs.Run(() => SceneLoad.Read(path)) : null;

    /// <summary>Creates an empty scene, which is open at once.</summary>
    public Scene Create(string name)
    {
        var scene = new Scene(name, "");
        open.Add(scene);
        scene.Open();
        return scene;
    }

    /// <summary>Closes a scene and destroys its objects. <c>OnDestroy</c> of their components follows at the end of the frame.</summary>
    public SceneUnload Unload(Scene scene)
    {
        var unload = new SceneUnload();
        unloading.Add(unload);
        Close(scene);
        return unload;
    }

    /// <summary>Returns an open scene by its path or name, or null. If several match, returns the one opened last.</summary>
    public Scene? Find(string pathOrName) => open.FindLast(scene => scene.Path == pathOrName || scene.Name == pathOrName);

    /// <summary>Paths of all scene files in the game's content.</summary>
    public IEnumerable<string> Paths => Game.Assets.Paths.Where(static path => path.EndsWith(SceneFile.Extension, StringComparison.Ordinal));

    /// <summary>Returns the path of the scene file with this path or name, or null.</summary>
    public string? PathOf(string pathOrName) => Game.Assets.Has(pathOrName)
        ? pathOrName
        : Paths.FirstOrDefault(path => System.IO.Path.GetFileNameWithoutExtension(path.AsSpan()).SequenceEqual(pathOrName));

    /// <summary>Returns the first component of a class or interface in the open scenes, or null.</summary>
    public T? Get<T>(bool includeInactive = false) where T : class
    {
        foreach (var scene in open)
            if (scene.Get<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Opens the scenes that are loaded. Called at the beginning of each frame.</summary>
    internal void OpenLoaded()
    {
        // Scenes open in the order of the Load calls. Otherwise a scene requested before a replacing one could open after it, and stay on top of it.
        while (loading.Count > 0 && loading[0].IsReady)
        {
            var load = loading[0];
            loading.RemoveAt(0);
            if (load.File.Error is { } error) Game.Log.Exception(error, $"loading the scene '{load.Path}'");
            else if (load.File.Result is { } file) load.Scene = Build(file, load.Mode);
            else Game.Log.Error($"There is no scene '{load.Path}'.");
            load.IsDone = true;
        }
    }

    /// <summary>
    /// Marks the scenes closed in this frame as unloaded. Called at the end of the frame, after <c>OnDestroy</c> of their components.
    /// </summary>
    internal void ReportUnloaded()
    {
        foreach (var unload in unloading) unload.IsDone = true;
        unloading.Clear();
    }

    internal void CloseAll()
    {
        while (open.Count > 0) Close(open[^1]);
        // Calls OnDestroy of the components now, and not only at the end of the frame, because another scene may open next.
        Game.Components.Finish();
    }

    private Scene? Build(SceneFile file, SceneMode mode)
    {
        if (mode == SceneMode.Replace) CloseAll();
        var scene = new Scene(System.IO.Path.GetFileNameWithoutExtension(file.Path), file.Path);
        try
        {
            file.Build(scene);
        }
        catch (Exception exception)
        {
            Game.Log.Exception(exception, $"building the scene '{file.Path}'");
            return null;
        }
        open.Add(scene);
        scene.Open();
        // Calls OnStart of the new components, which must have started when the scene's load is done.
        Game.Components.StartNew();
        return scene;
    }

    private void Close(Scene scene)
    {
        if (!open.Remove(scene)) return;
        scene.Close();
        closedVersions += scene.Version + 1;
    }
}
