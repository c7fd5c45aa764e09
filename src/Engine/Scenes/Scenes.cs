namespace Tivane.Engine;

public enum SceneMode
{
    /// <summary>On top of what is open.</summary>
    Add,

    /// <summary>In place of everything that is open.</summary>
    Replace,
}

/// <summary>A scene on its way; yield it in a step, then look at <see cref="Scene"/>.</summary>
public sealed class SceneLoad : IWaitable
{
    private int? texturesBefore;

    internal SceneLoad(string path, SceneMode mode) => (Path, Mode, File) = (path, mode, Game.Jobs.Run(() => Read(path)));

    public string Path { get; }

    public bool IsDone { get; internal set; }

    /// <summary>The open scene with all its components started; none when it could not be loaded.</summary>
    public Scene? Scene { get; internal set; }

    internal SceneMode Mode { get; }

    internal Job<SceneFile?> File { get; }

    /// <summary>All that it needs is there, pictures included.</summary>
    internal bool IsReady => File.IsDone && Game.Assets.NewTextures.HasSent(texturesBefore ??= Game.Assets.NewTextures.Count);

    internal static SceneFile? Read(string path)
    {
        var file = Game.Assets.Find<SceneFile>(path);
        file?.Preload();
        return file;
    }
}

/// <summary>Done once the components of the scene have had their <c>OnDestroy</c>.</summary>
public sealed class SceneUnload : IWaitable
{
    public bool IsDone { get; internal set; }
}

/// <summary>Opens, lists and closes scenes. Those opened later lie on top.</summary>
public sealed class Scenes
{
    private readonly List<Scene> open = [];
    private readonly List<SceneLoad> loading = [];
    private readonly List<SceneUnload> unloading = [];

    /// <summary>All open scenes in the order in which they were opened.</summary>
    public IReadOnlyList<Scene> Open => open;

    /// <summary>Some are still being read.</summary>
    public bool IsLoading => loading.Count > 0;

    /// <summary>One is being read that takes the place of all that is open.</summary>
    public bool IsReplacing => loading.Exists(static load => load.Mode == SceneMode.Replace);

    /// <summary>Changes whenever any open scene does.</summary>
    public int Version
    {
        get
        {
            var version = closed;
            foreach (var scene in open) version += scene.Version;
            return version;
        }
    }

    private int closed;

    /// <summary>
    /// Loads a scene beside the running frames. It is built at the beginning of a frame: all objects, then all starts, then the load reports.
    /// Several load side by side and open in the order of the calls.
    /// </summary>
    public SceneLoad Load(string path, SceneMode mode = SceneMode.Add)
    {
        var load = new SceneLoad(path, mode);
        loading.Add(load);
        return load;
    }

    /// <summary>
    /// Reads beside the running frames what a scene will need, so that it opens without delay. It stays loaded as long as somebody holds the job.
    /// </summary>
    public Job<SceneFile?>? ReadAhead(string pathOrName) => PathOf(pathOrName) is { } path ? Game.Jobs.Run(() => SceneLoad.Read(path)) : null;

    /// <summary>An empty scene, open at once.</summary>
    public Scene Create(string name)
    {
        var scene = new Scene(name, "");
        open.Add(scene);
        scene.Open();
        return scene;
    }

    /// <summary>Closes a scene: its objects are gone at once.</summary>
    public SceneUnload Unload(Scene scene)
    {
        var unload = new SceneUnload();
        unloading.Add(unload);
        Close(scene);
        return unload;
    }

    /// <summary>An open scene by its path or its name; of several, the one opened last.</summary>
    public Scene? Find(string pathOrName) => open.FindLast(scene => scene.Path == pathOrName || scene.Name == pathOrName);

    /// <summary>The paths of all scenes that can be opened.</summary>
    public IEnumerable<string> Paths => Game.Assets.Paths.Where(static path => path.EndsWith(SceneFile.Extension, StringComparison.Ordinal));

    /// <summary>The path of the scene with this path or this name, or none.</summary>
    public string? PathOf(string pathOrName) => Game.Assets.Has(pathOrName)
        ? pathOrName
        : Paths.FirstOrDefault(path => System.IO.Path.GetFileNameWithoutExtension(path.AsSpan()).SequenceEqual(pathOrName));

    /// <summary>The first component of a class or interface in all open scenes.</summary>
    public T? Get<T>(bool includeInactive = false) where T : class
    {
        foreach (var scene in open)
            if (scene.Get<T>(includeInactive) is { } found) return found;
        return null;
    }

    internal void OpenLoaded()
    {
        // In the order in which they were asked for, or one from before a replacement could end up on top of it.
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

    internal void ReportUnloaded()
    {
        foreach (var unload in unloading) unload.IsDone = true;
        unloading.Clear();
    }

    internal void CloseAll()
    {
        while (open.Count > 0) Close(open[^1]);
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
        Game.Components.StartNew();
        return scene;
    }

    private void Close(Scene scene)
    {
        if (!open.Remove(scene)) return;
        scene.Close();
        closed += scene.Version + 1;
    }
}
