using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// The stack of open views. Every screen and every pop-up is a scene of its own, drawn over those opened before it. Views can be opened and closed at
/// the same time; yield the returned step to wait for the end of an operation. Event handlers are steps too: the next one starts when the previous
/// one has ended.
/// </summary>
public sealed partial class ViewService : SingletonComponent<ViewService>
{
    /// <summary>
    /// The beginning of the error message when a view's scene can't be loaded. <c>ErrorService</c> recognises it and chooses a matching text for the
    /// player.
    /// </summary>
    public const string MissingView = "Viewの読み込みに失敗しました: ";

    private readonly List<ViewBase> views = [];

    /// <summary>The number of openings and changes in progress, and the number of view scenes being loaded.</summary>
    private int openings, loadings;

    /// <summary>Raised before the scene of a view is loaded.</summary>
    public event ViewAddDelegate? OnViewWillAdd;

    /// <summary>Raised after a view has been opened and all its own handlers have run.</summary>
    public event ViewAddDelegate? OnViewDidAdd;

    /// <summary>Raised when the scene of a view has been loaded, before the view's own handlers run.</summary>
    public event ViewAddDelegate? OnViewDidLoad;

    /// <summary>Raised when a change to another view begins, before the old views are closed.</summary>
    public event ViewAddDelegate? OnViewWillChange;

    /// <summary>Raised when a change has ended: the old views are closed, and the new one is open.</summary>
    public event ViewAddDelegate? OnViewDidChange;

    /// <summary>Raised after the view's own handlers have run, before its scene is unloaded.</summary>
    public event ViewRemoveDelegate? OnViewWillRemove;

    /// <summary>Raised after the view's scene has been unloaded.</summary>
    public event ViewRemoveDelegate? OnViewDidRemove;

    /// <summary>
    /// Raised when opening a view or changing to it has failed. The later events for this view are then never raised, so subscribers release here
    /// what they would have released in those, such as input locks. Closing a view never fails.
    /// </summary>
    public event ViewAddDelegate? OnViewBrokenOff;

    /// <summary>Whether a view is being opened, either over the others or in place of them.</summary>
    public bool IsOpening => openings > 0;

    /// <summary>Whether a view is being opened of which nothing is visible yet.</summary>
    public bool IsAwaited => loadings > 0 || views.Exists(static view => !view.Object.Scene.IsShown);

    /// <summary>The topmost view; null when none is open.</summary>
    public ViewBase? Top => views.Count > 0 ? views[^1] : null;

    /// <summary>Opens a view on top of the others.</summary>
    public Step AddView(ViewContext context) => AddView(context.GetViewPath(), context);

    public Step AddView(string viewPath, ViewContext? context)
    {
        var load = new ViewLoadContext { Path = viewPath, Context = context };
        return StartStep(Follow(Add(load), load));
    }

    /// <summary>Closes all open views, the newest first, and then opens the given one.</summary>
    public void ChangeView(ViewContext context) => ChangeView(context.GetViewPath(), context);

    public Step ChangeView(string viewPath, ViewContext? context)
    {
        var load = new ViewLoadContext { Path = viewPath, Context = context };
        return StartStep(Follow(Change(load), load));
    }

    /// <summary>Closes a view. If the view is closing already, the returned step waits until that has ended.</summary>
    public Step RemoveView(ViewBase? view) => StartStep(Remove(view));

    /// <summary>Returns the oldest open view with exactly this scene path, or null.</summary>
    public ViewBase? GetView(string viewPath) => views.Find(view => view.Path == viewPath);

    /// <summary>Returns the oldest open view of the given class, or null.</summary>
    public T? GetView<T>() where T : class
    {
        // Doesn't use LINQ, which would allocate memory: some callers do this in every frame of a song.
        foreach (var view in views)
            if (view is T found) return found;
        return null;
    }

    /// <summary>Returns all open views of the given class, the oldest first.</summary>
    public T[] GetViews<T>() where T : class => [.. views.OfType<T>()];

    private static IEnumerator Raise(ViewAddDelegate? subscribers, ViewLoadContext context)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(subscribers)) yield return subscriber(context);
    }

    private static IEnumerator CallHandlers<T>(ViewBase view, Func<T, IEnumerator> call) where T : class
    {
        foreach (var handler in ViewHandlerOrder.HandlersOf<T>(view))
            if (handler is Component { IsDestroyed: false }) yield return call(handler);
    }

    private IEnumerator Add(ViewLoadContext context)
    {
        yield return Raise(OnViewWillAdd, context);
        // What the event handlers have changed, such as a darker background, is drawn before the load begins.
        yield return Wait.EndOfFrame;
        Scene? scene = null;
        loadings++;
        try
        {
            yield return AssetBundleService.Instance.LoadSceneAsync(context.Path, loaded =>
            {
                scene = loaded;
                // Hides the scene until the view's handlers have filled it with content.
                if (scene is not null) scene.IsShown = false;
            });
        }
        finally
        {
            loadings--;
        }
        if (scene?.Get<ViewBase>(includeInactive: true) is not { } view)
        {
            Game.Log.Warning(scene is null
                ? $"There is no scene '{context.Path}'."
                : $"The scene '{context.Path}' has no view: put its class on its outermost object, such as <{scene.Name} />.");
            // Unloads the scene right here, because without a view component it could never be closed.
            if (scene is not null) yield return Game.Scenes.Unload(scene);
            throw new InvalidOperationException(MissingView + context.Path);
        }
        IViewBase state = view;
        (state.PathInternal, state.SceneInternal, state.IsLoadingInternal) = (context.Path, scene, true);
        views.Add(view);
        try
        {
            yield return Load(view, context);
            yield return CallHandlers<IViewDidAddHandler>(view, handler => handler.OnViewDidAdd(context));
        }
        finally
        {
            // Shows the scene even if one of its handlers has failed, so that the player can close it.
            scene.IsShown = true;
        }
        yield return Raise(OnViewDidAdd, context);
    }

    private IEnumerator Load(ViewBase view, ViewLoadContext context)
    {
        IViewBase state = view;
        try
        {
            yield return Raise(OnViewDidLoad, context);
            yield return CallHandlers<IViewDidLoadHandler>(view, handler => handler.OnViewDidLoad(context));
            state.IsLoadedInternal = true;
        }
        finally
        {
            state.IsLoadingInternal = false;
        }
    }

    private IEnumerator Change(ViewLoadContext context)
    {
        // Loads the new view's assets while the old views close. This also keeps assets that both use from being unloaded in between.
        AssetBundleService.Instance.ReadAhead(context.Path, context.Context?.PicturesAhead ?? []);
        context.Context?.StartRequests();
        yield return Raise(OnViewWillChange, context);
        var closing = new Stack<ViewBase>(views);
        while (closing.Count > 0)
        {
            yield return CallHandlers<IViewWillChangeHandler>(closing.Peek(), handler => handler.OnViewWillChange(context));
            yield return Remove(closing.Pop());
        }
        yield return Add(context);
        if (GetView(context.Path) is { } opened) yield return CallHandlers<IViewDidChangeHandler>(opened, handler => handler.OnViewDidChange(context));
        yield return Raise(OnViewDidChange, context);
    }

    private IEnumerator Remove(ViewBase? view)
    {
        if (view is null) throw new ArgumentException("削除対象のviewが存在しません");
        IViewBase state = view;
        if (state.IsRemovingInternal)
        {
            yield return WaitUntilDestroyed(view);
            yield break;
        }
        state.IsRemovingInternal = true;
        var context = new ViewRemoveContext { Path = view.Path };
        yield return Wait.While(() => state.IsLoadingInternal);
        foreach (var handler in ViewHandlerOrder.HandlersOf<IViewWillRemoveHandler>(view)) yield return RunSafely(() => handler.OnViewWillRemove(context));
        yield return Raise(OnViewWillRemove, context);
        views.Remove(view);
        yield return Game.Scenes.Unload(state.SceneInternal ?? view.Object.Scene);
        // Clears the local references to the closed view: subscribers of the next event release unused assets, and these references would keep them
        // in use.
        (view, state) = (null, null!);
        yield return Raise(OnViewDidRemove, context);
    }

    /// <summary>
    /// A method of its own, because a lambda in the iterator <see cref="Remove"/> would keep the view in memory until the iterator has ended.
    /// </summary>
    private static Wait WaitUntilDestroyed(ViewBase view) => Wait.While(() => view.Exists());

    private IEnumerator Raise(ViewRemoveDelegate? subscribers, ViewRemoveContext context)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(subscribers)) yield return RunSafely(() => subscriber(context));
    }

    /// <summary>
    /// Runs an event handler of a closing view as a separate step: if the handler fails, the error is logged and the view still closes.
    /// </summary>
    private Step RunSafely(Func<IEnumerator> call)
    {
        IEnumerator Run()
        {
            yield return call();
        }
        return StartStep(Run());
    }

    private IEnumerator Follow(IEnumerator sequence, ViewLoadContext context)
    {
        var isComplete = false;
        openings++;
        try
        {
            yield return sequence;
            isComplete = true;
        }
        finally
        {
            openings--;
            // Notifies the subscribers that the view couldn't be opened. Not when the service itself is being destroyed, because they are destroyed
            // with it.
            if (!isComplete && IsActive)
                foreach (var subscriber in Delegate.EnumerateInvocationList(OnViewBrokenOff)) RunSafely(() => subscriber(context));
        }
    }
}
