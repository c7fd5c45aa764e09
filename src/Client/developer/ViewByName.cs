using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Opens any view by its name, for developers. If the view needs a player and nobody is logged in, a login comes first, without any questions. It
/// creates an account if the device has none.
/// </summary>
public static class ViewByName
{
    /// <summary>The open scene of a view that has no class yet. The view service doesn't manage such a scene, so it is closed here.</summary>
    private static Scene? classlessScene;

    /// <summary>Names of all views, both on the content server and on this device.</summary>
    public static IEnumerable<string> All => Paths.Select(static path => Path.GetFileNameWithoutExtension(path)).Distinct();

    private static IEnumerable<string> Paths =>
        (AssetBundleService.IsValid ? AssetBundleService.Instance.AssetIndex.FileIndex.Keys : Enumerable.Empty<string>()).Concat(Game.Scenes.Paths)
        .Where(static path => path.EndsWith(SceneFile.Extension, StringComparison.Ordinal) && IsView(path));

    /// <summary>Whether the game has started and input is not locked.</summary>
    public static bool IsReady =>
        InputService.IsValid && !InputService.Instance.IsLocked && Bootstrap.IsValid && Bootstrap.Instance.GetKernel<BootstrapKernel>() is { IsSetuped: true };

    /// <summary>
    /// Whether the player has completely entered the game. After a return to the title, the player is still logged in, but the data and the menu that
    /// the login has loaded are gone.
    /// </summary>
    private static bool HasEnteredGame => LoginService.Instance.IsLogined && GlobalMenuService.IsValid && GlobalMenuService.Instance.Header is not null;

    public static string? PathOf(string name) => Paths.FirstOrDefault(path => Path.GetFileNameWithoutExtension(path) == name);

    /// <summary>
    /// Opens a view like <see cref="Open(string)"/>. Does nothing and returns null while the game is still starting or input is locked.
    /// </summary>
    /// <returns>Name of the view, or null.</returns>
    public static string? TryOpen(string text) => IsReady ? Open(text) : null;

    /// <param name="text">Name of the view, and values for its context. <see cref="WantedView"/> describes the format.</param>
    /// <returns>Name of the view.</returns>
    /// <exception cref="FormatException">There is no such view, or its context has no such field.</exception>
    public static string Open(string text)
    {
        var view = new WantedView(text);
        ViewService.Instance.StartStep(Open(view));
        return view.Name;
    }

    /// <summary>
    /// Whether a scene file is a view. A view without a class is recognised by its folder. Other scenes are parts of the game, such as the start-up
    /// scene.
    /// </summary>
    private static bool IsView(string path) =>
        path.Contains("/View/", StringComparison.Ordinal) || WantedView.ClassOf(Path.GetFileNameWithoutExtension(path)) is not null;

    private static IEnumerator Open(WantedView view)
    {
        using var input = InputService.Instance.ScopeLock();
        if (view.NeedsPlayer && !HasEnteredGame) yield return LogIn();
        if (LoginService.IsValid && LoginService.Instance.IsLogined) yield return MarkHelpRead();
        if (view.OpenedFrom is { } opener)
        {
            // The view from which this one is opened can't be open twice. If it is open already, the screen below replaces it first.
            if (ViewService.Instance.GetViews<ViewService.ViewBase>().Any(open => open.Name == opener)) yield return Change(new(view.ScreenBelow));
            yield return Open(new WantedView(opener));
            yield return OpenByButton(view);
            yield break;
        }
        var open = ViewService.Instance.GetViews<ViewService.ViewBase>();
        yield return view.FillSample();
        // If the view is a part of another one, FillSample has already opened both.
        if (ViewService.Instance.GetViews<ViewService.ViewBase>().Except(open).Any(brought => brought.Name == view.Name)) yield break;
        // Otherwise this step would keep the old views with all their pictures in memory while the new one opens.
        open = [];
        if (!view.IsPopup) yield return Change(view);
        else
        {
            var below = ViewService.Instance.GetView<ViewService.ViewBase>();
            if (below is null or SplashView || view.NeedsPlayer && below is TitleView)
            {
                if (view.NeedsPlayer) yield return MarkEventsVisited();
                yield return Change(new(view.ScreenBelow));
            }
            if (view.HasClass) yield return Show(view, ViewService.Instance.AddView(view.ScenePath, view.Context));
            else yield return ShowScene(view);
        }
    }

    /// <summary>Waits for the button that leads to the view, presses it, and waits until the view has opened.</summary>
    private static IEnumerator OpenByButton(WantedView view)
    {
        StandardButton? button = null;
        yield return Wait.Until(() =>
            (button = ViewService.Instance.Top?.Object.GetAllBelow<LeadsTo>().Find(leads => leads.View == view.Name)?.Get<StandardButton>()) is not null);
        button!.OnClick.Invoke();
        yield return Wait.Until(() => ViewService.Instance.Top is { IsLoaded: true } top && top.Name == view.Name);
    }

    /// <summary>
    /// Waits until the view has opened. If it fails, its context may lack values that the game always gives, so a warning lists the fields.
    /// </summary>
    private static IEnumerator Show(WantedView view, Step opening)
    {
        yield return opening;
        if (!opening.IsCompleted && view.Fields.Length > 0)
            Game.Log.Warning($"{view.Name} can be opened with values for {string.Join(", ", view.Fields)}, written like {view.Fields[0]}=…");
    }

    private static IEnumerator Change(WantedView view)
    {
        // Header and footer are hidden here. Screens that need them show them again.
        if (GlobalMenuService.IsValid)
        {
            GlobalMenuService.Instance.Header?.HideHeader();
            GlobalMenuService.Instance.Footer?.HideFooter();
        }
        if (Game.Scenes.Open.Contains(classlessScene)) yield return Game.Scenes.Unload(classlessScene!);
        if (view.HasClass) yield return Show(view, ViewService.Instance.ChangeView(view.ScenePath, view.Context));
        else
        {
            foreach (var open in ViewService.Instance.GetViews<ViewService.ViewBase>().Reverse()) yield return ViewService.Instance.RemoveView(open);
            yield return ShowScene(view);
        }
    }

    private static IEnumerator ShowScene(WantedView view)
    {
        Game.Log.Warning($"{view.Name} has no class yet, so that its scene is shown as it stands. Write 'class {view.Name} : TivaneViewBase' and put <{view.Name} /> on the scene's outermost object.");
        yield return AssetBundleService.Instance.LoadSceneAsync(view.ScenePath, static scene => classlessScene = scene);
    }

    /// <summary>Logs in like the title screen, but without questions to the player.</summary>
    private static IEnumerator LogIn()
    {
        var hasEnded = false;
        // Logs in with the account on this device. This is right for the browser client too, where the web page would otherwise determine the
        // account.
        LoginService.Instance.EditorLoginFromSp(() => hasEnded = true);
        yield return Wait.Until(() => hasEnded || ErrorService.Instance.IsShow);
        if (!LoginService.Instance.IsLogined) yield return Step.GiveUp;
        yield return Entrance.Prepare();
        yield return FirstSteps.PassTutorial();
        // The server sends its daily messages with the first of these requests. They are fetched here, because the home screen would show them over
        // the view.
        yield return APIService.Instance.SendAsync("home/collect", new HomeStruct());
    }

    /// <summary>Marks all help pages as read. They would open over the view otherwise.</summary>
    private static IEnumerator MarkHelpRead()
    {
        if (UserService.Instance.StructCache.Get<TutorialFlagTypesStruct>() is { FlagTypes: { Count: > 0 } unread })
            yield return APIService.Instance.SendAsync("tutorial/onflag", new TutorialFlagTypesStruct { FlagTypes = [.. unread] });
    }

    /// <summary>Marks all events as visited, by requesting their data. The home screen would open a new event otherwise.</summary>
    private static IEnumerator MarkEventsVisited()
    {
        List<EventStruct> events = [];
        yield return APIService.Instance.SendAsync("event/collect", new EventList(), list => events = list.ListData);
        foreach (var initial in events.Where(static item => item.IsInitial))
            yield return APIService.Instance.SendAsync("event/top", new EventTopStruct { Id = initial.Id });
    }
}
