using QIR.CORVANTE;

namespace Tivane;

/// <summary>Opens a view as developers look at it: alone, with all that its callers would give it left at the default.</summary>
public static class ViewByName
{
    /// <summary>Those that the content server has, and those that are here already.</summary>
    public static IEnumerable<string> All => (AssetBundleService.IsValid ? AssetBundleService.Instance.AssetIndex.FileIndex.Keys : Enumerable.Empty<string>()).Concat(Game.Scenes.Paths)
        .Where(static path => path.EndsWith(SceneFile.Extension, StringComparison.Ordinal)).Select(static path => Path.GetFileNameWithoutExtension(path)).Distinct();

    /// <summary>The same once the game is past its splash screen and takes touches; false before that.</summary>
    public static bool TryOpen(string viewName)
    {
        if (!InputService.IsValid || InputService.Instance.IsLocked || ViewService.Instance.GetView<ViewService.ViewBase>() is not ({ IsLoaded: true } and not SplashView)) return false;
        Open(viewName);
        return true;
    }

    public static void Open(string viewName)
    {
        var view = Array.Find(typeof(ViewByName).Assembly.GetTypes(), type => type.Name == viewName && type.IsSubclassOf(typeof(ViewService.ViewBase)));
        if (view?.GetNestedType("Context") is { IsAbstract: false } context) ViewService.Instance.ChangeView((ViewContext)Activator.CreateInstance(context)!);
        else if (view is not null) ViewService.Instance.ChangeView(ViewProvideService.Instance.GetScenePath(viewName), null);
        // A scene can be looked at before its view is written.
        else if (All.Contains(viewName)) AssetBundleService.Instance.StartStep(AssetBundleService.Instance.LoadSceneAsync(ViewProvideService.Instance.GetScenePath(viewName), null));
        else Game.Log.Error($"There is no view '{viewName}'{NearestName.Hint(viewName, All)}");
    }
}
