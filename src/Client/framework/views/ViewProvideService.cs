using QIR.CORVANTE;

namespace Tivane;

/// <summary>Finds the scene of a view by the view's name.</summary>
public sealed class ViewProvideService : SingletonComponent<ViewProvideService>
{
    private Dictionary<string, string>? scenePaths;
    private bool isSetuped;

    /// <summary>Reads the scene paths of all views from the content server's index. Called once, when the index has been loaded.</summary>
    public void Setup()
    {
        var content = AssetBundleService.Instance;
        if (content.UseAssetBundle)
            scenePaths = content.AssetIndex.FileIndex.Keys.Where(static path => path.EndsWith(SceneFile.Extension, StringComparison.Ordinal))
                .ToDictionary(path => Path.GetFileNameWithoutExtension(path));
        isSetuped = true;
    }

    /// <summary>
    /// Returns the path of a view's scene. Before <see cref="Setup"/>, and for views that are not in the index, <see cref="AssetBundleService"/>
    /// finds it.
    /// </summary>
    public string GetScenePath(string viewName) =>
        isSetuped && scenePaths?.GetValueOrDefault(viewName) is { } path ? path : AssetBundleService.Instance.GetScenePath(viewName);

    /// <summary>Whether a view has a scene. Controls that open a view without one are disabled.</summary>
    public bool HasScene(string viewName) => scenePaths?.ContainsKey(viewName) == true || Game.Scenes.PathOf(viewName) is not null;
}
