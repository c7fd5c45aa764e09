using QIR.CORVANTE;

namespace Tivane;

/// <summary>Knows the scene of each view by the view's name.</summary>
public sealed class ViewProvideService : SingletonComponent<ViewProvideService>
{
    private Dictionary<string, string>? scenePaths;
    private bool isSetuped;

    /// <summary>Reads the names from the index of the content server; called once, when that index has been loaded.</summary>
    public void Setup()
    {
        var content = AssetBundleService.Instance;
        if (content.UseAssetBundle)
            scenePaths = AssetBundleHelper.GetFilepathRegex(content.AssetIndex, $@"\{SceneFile.Extension}$")
                .ToDictionary(path => Path.GetFileNameWithoutExtension(path));
        isSetuped = true;
    }

    /// <summary>The scene's path. Before the setup, and for names that the index lacks, the content service looks for it.</summary>
    public string GetScenePath(string viewName) =>
        isSetuped && scenePaths?.GetValueOrDefault(viewName) is { } path ? path : AssetBundleService.Instance.GetScenePath(viewName);

    /// <summary>Whether a view has a scene. What leads to one that has none yet can't be used.</summary>
    public bool HasScene(string viewName) => scenePaths?.ContainsKey(viewName) == true || Game.Scenes.PathOf(viewName) is not null;
}
