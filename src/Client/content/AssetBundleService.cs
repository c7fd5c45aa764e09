using System.Collections;
using QIR.CORVANTE.AssetBundleBuilder;

namespace QIR.CORVANTE;

/// <summary>The road by which screens get their content. Until packages are delivered, it knows what is built in.</summary>
public sealed class AssetBundleService : SingletonComponent<AssetBundleService>
{
    /// <summary>Whether content comes in packages.</summary>
    public bool UseAssetBundle { get; private set; }

    public AssetIndex AssetIndex { get; } = new();

    /// <summary>Of the content server's index; empty until that has been read.</summary>
    public string AssetVersion => AssetIndex.Version;

    /// <summary>The scene path of a view's name.</summary>
    public string GetScenePath(string sceneName) => sceneName;

    /// <summary>Opens a scene on top of the others, by its path or by its name, and hands it over; none when there is no such scene.</summary>
    public IEnumerator LoadSceneAsync(string scenePath, Action<Scene?>? onDone)
    {
        SceneLoad? load = null;
        if (Game.Scenes.PathOf(scenePath) is { } path) yield return load = Game.Scenes.Load(path);
        onDone?.Invoke(load?.Scene);
    }
}
