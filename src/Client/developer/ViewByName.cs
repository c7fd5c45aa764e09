using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Opens any view from anywhere, as developers look at it. Whoever has not come through the title is logged in on the way, with an account that
/// is made for it when there is none; nobody is asked anything.
/// </summary>
public static class ViewByName
{
    /// <summary>A scene that nobody else would close, because it has no view.</summary>
    private static Scene? sketch;

    /// <summary>Those that the content server has, and those that are here already.</summary>
    public static IEnumerable<string> All => Paths.Select(static path => Path.GetFileNameWithoutExtension(path)).Distinct();

    private static IEnumerable<string> Paths =>
        (AssetBundleService.IsValid ? AssetBundleService.Instance.AssetIndex.FileIndex.Keys : Enumerable.Empty<string>()).Concat(Game.Scenes.Paths)
        .Where(static path => path.EndsWith(SceneFile.Extension, StringComparison.Ordinal) && IsView(path));

    /// <summary>The game has started, and takes touches.</summary>
    public static bool IsReady =>
        InputService.IsValid && !InputService.Instance.IsLocked && Bootstrap.IsValid && Bootstrap.Instance.GetKernel<BootstrapKernel>() is { IsSetuped: true };

    /// <summary>Who is sent back to the title, as after the tutorial's first part, is still logged in, and has lost all that he came in with.</summary>
    private static bool HasComeIn => LoginService.Instance.IsLogined && GlobalMenuService.IsValid && GlobalMenuService.Instance.Header is not null;

    public static string? PathOf(string name) => Paths.FirstOrDefault(path => Path.GetFileNameWithoutExtension(path) == name);

    /// <summary>The same as <see cref="Open"/> once the game has started and takes touches; before that, none.</summary>
    /// <returns>The view's name.</returns>
    public static string? TryOpen(string text) => IsReady ? Open(text) : null;

    /// <param name="text">As <see cref="WantedView"/> reads it.</param>
    /// <returns>The view's name.</returns>
    /// <exception cref="FormatException">There is no such view, or its context has no such field.</exception>
    public static string Open(string text)
    {
        var view = new WantedView(text);
        ViewService.Instance.StartStep(Open(view));
        return view.Name;
    }

    /// <summary>A view that has no class yet is known by its folder. All other scenes are parts of the game, such as the one that starts it.</summary>
    private static bool IsView(string path) =>
        path.Contains("/View/", StringComparison.Ordinal) || WantedView.ClassOf(Path.GetFileNameWithoutExtension(path)) is not null;

    private static IEnumerator Open(WantedView view)
    {
        using var input = InputService.Instance.ScopeLock();
        if (view.NeedsPlayer && !HasComeIn) yield return LogIn();
        if (LoginService.IsValid && LoginService.Instance.IsLogined) yield return CloseHelp();
        if (view.ComesFrom is { } before)
        {
            // There is one of them in the game, to which this one goes back.
            if (ViewService.Instance.GetViews<ViewService.ViewBase>().Any(open => open.Name == before)) yield return Change(new(view.ScreenBelow));
            yield return Open(new WantedView(before));
            yield return TakeOut(view);
            yield break;
        }
        var open = ViewService.Instance.GetViews<ViewService.ViewBase>();
        yield return view.FillSample();
        // One that is a part of another has come with that.
        if (ViewService.Instance.GetViews<ViewService.ViewBase>().Except(open).Any(brought => brought.Name == view.Name)) yield break;
        if (!view.IsPopup) yield return Change(view);
        else
        {
            var below = ViewService.Instance.GetView<ViewService.ViewBase>();
            if (below is null or SplashView || view.NeedsPlayer && below is TitleView)
            {
                if (view.NeedsPlayer) yield return PassEvents();
                yield return Change(new(view.ScreenBelow));
            }
            if (view.HasClass) yield return Show(view, ViewService.Instance.AddView(view.ScenePath, view.Context));
            else yield return Sketch(view);
        }
    }

    /// <summary>Presses the button that leads to a view, as soon as it is there.</summary>
    private static IEnumerator TakeOut(WantedView view)
    {
        StandardButton? way = null;
        yield return Wait.Until(() =>
            (way = ViewService.Instance.Top?.Object.GetAllBelow<LeadsTo>().Find(leads => leads.View == view.Name)?.Get<StandardButton>()) is not null);
        way!.OnClick.Invoke();
        yield return Wait.Until(() => ViewService.Instance.Top is { IsLoaded: true } top && top.Name == view.Name);
    }

    /// <summary>What callers always give may be missing here.</summary>
    private static IEnumerator Show(WantedView view, Step opening)
    {
        yield return opening;
        if (!opening.IsCompleted && view.Fields.Length > 0)
            Game.Log.Warning($"{view.Name} can be opened with values for {string.Join(", ", view.Fields)}, written like {view.Fields[0]}=…");
    }

    private static IEnumerator Change(WantedView view)
    {
        // The screens that have them bring them back.
        if (GlobalMenuService.IsValid)
        {
            GlobalMenuService.Instance.Header?.HideHeader();
            GlobalMenuService.Instance.Footer?.HideFooter();
        }
        if (Game.Scenes.Open.Contains(sketch)) yield return Game.Scenes.Unload(sketch!);
        if (view.HasClass) yield return Show(view, ViewService.Instance.ChangeView(view.ScenePath, view.Context));
        else
        {
            foreach (var open in ViewService.Instance.GetViews<ViewService.ViewBase>().Reverse()) yield return ViewService.Instance.RemoveView(open);
            yield return Sketch(view);
        }
    }

    private static IEnumerator Sketch(WantedView view)
    {
        Game.Log.Warning($"{view.Name} has no class yet, so that its scene is shown as it stands. Write 'class {view.Name} : TivaneViewBase' and put <{view.Name} /> on the scene's outermost object.");
        yield return AssetBundleService.Instance.LoadSceneAsync(view.ScenePath, static scene => sketch = scene);
    }

    /// <summary>The road of the title without its questions.</summary>
    private static IEnumerator LogIn()
    {
        var hasEnded = false;
        // Also in the browser's client, where a page would know who plays.
        LoginService.Instance.EditorLoginFromSp(() => hasEnded = true);
        yield return Wait.Until(() => hasEnded || ErrorService.Instance.IsShow);
        if (!LoginService.Instance.IsLogined) yield return Step.GiveUp;
        yield return Entrance.Prepare();
        yield return FirstSteps.PassTutorial();
        // What a player is told once a day would lie over it too.
        yield return APIService.Instance.SendAsync("home/collect", new HomeStruct());
    }

    /// <summary>Help pages would lie over what is to be seen, so they count as read.</summary>
    private static IEnumerator CloseHelp()
    {
        if (UserService.Instance.StructCache.Get<TutorialFlagTypesStruct>() is { FlagTypes: { Count: > 0 } unread })
            yield return APIService.Instance.SendAsync("tutorial/onflag", new TutorialFlagTypesStruct { FlagTypes = [.. unread] });
    }

    /// <summary>Home would lead the player on to an event that he doesn't know yet. One whose record is here counts as visited.</summary>
    private static IEnumerator PassEvents()
    {
        List<EventStruct> events = [];
        yield return APIService.Instance.SendAsync("event/collect", new EventList(), list => events = list.ListData);
        foreach (var initial in events.Where(static item => item.IsInitial))
            yield return APIService.Instance.SendAsync("event/top", new EventTopStruct { Id = initial.Id });
    }
}
