using System.Collections;

namespace QIR.CORVANTE;

/// <summary>
/// The open views: every screen and every pop-up is a scene of its own, on top of those opened before it. Operations are started and run by
/// themselves, also side by side; who wants to go on after one waits for its handle. Everything that takes part in them is a step, and the
/// next one begins when the one before has ended.
/// </summary>
public sealed partial class ViewService : SingletonComponent<ViewService>
{
    /// <summary>What the failure of a view begins with whose scene could not be had, for whoever tells the player.</summary>
    public const string MissingView = "Viewの読み込みに失敗しました: ";

    private readonly List<ViewBase> views = [];

    /// <summary>Those openings and changes that have not ended yet, and the scenes of views that are being loaded.</summary>
    private int openings, loadings;

    /// <summary>Before a view's scene is loaded.</summary>
    public event ViewAddDelegate? OnViewWillAdd;

    /// <summary>After a view has been opened and all its handlers have run.</summary>
    public event ViewAddDelegate? OnViewDidAdd;

    /// <summary>When a view's scene has loaded, before the view's own handlers.</summary>
    public event ViewAddDelegate? OnViewDidLoad;

    public event ViewAddDelegate? OnViewWillChange;

    public event ViewAddDelegate? OnViewDidChange;

    /// <summary>After the view's own handlers, before its scene is unloaded.</summary>
    public event ViewRemoveDelegate? OnViewWillRemove;

    public event ViewRemoveDelegate? OnViewDidRemove;

    /// <summary>
    /// An opening or a change has broken off, so that its later events never come. Whoever holds something from one event to another lets it
    /// go here. A removal never breaks off.
    /// </summary>
    public event ViewAddDelegate? OnViewBrokenOff;

    /// <summary>A view is being opened, over the others or in their place.</summary>
    public bool IsOpening => openings > 0;

    /// <summary>A view is being opened, and nothing of it is visible yet.</summary>
    public bool IsAwaited => loadings > 0 || views.Exists(static view => !view.Object.Scene.IsShown);

    /// <summary>The view over all others.</summary>
    public ViewBase? Top => views.Count > 0 ? views[^1] : null;

    /// <summary>Opens a view on top of the others.</summary>
    public Step AddView(ViewContext context) => AddView(context.GetViewPath(), context);

    public Step AddView(string viewPath, ViewContext? context)
    {
        var load = new ViewLoadContext { Path = viewPath, Context = context };
        return StartStep(Follow(Add(load), load));
    }

    /// <summary>Removes every open view, the newest first, and then opens one.</summary>
    public void ChangeView(ViewContext context) => ChangeView(context.GetViewPath(), context);

    public Step ChangeView(string viewPath, ViewContext? context)
    {
        var load = new ViewLoadContext { Path = viewPath, Context = context };
        return StartStep(Follow(Change(load), load));
    }

    /// <summary>Closes one view. A second call for the same view waits for the first.</summary>
    public Step RemoveView(ViewBase? view) => StartStep(Remove(view));

    /// <summary>The oldest open view with exactly this path.</summary>
    public ViewBase? GetView(string viewPath) => views.Find(view => view.Path == viewPath);

    /// <summary>The oldest open view of a class.</summary>
    public T? GetView<T>() where T : class
    {
        // Some ask in every frame of a live.
        foreach (var view in views)
            if (view is T found) return found;
        return null;
    }

    /// <summary>All open views of a class, the oldest first.</summary>
    public T[] GetViews<T>() where T : class => [.. views.OfType<T>()];

    private static IEnumerator Raise(ViewAddDelegate? subscribers, ViewLoadContext context)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(subscribers)) yield return subscriber(context);
    }

    private static IEnumerator Tell<T>(ViewBase view, Func<T, IEnumerator> call) where T : class
    {
        foreach (var handler in ViewHandlerOrder.HandlersOf<T>(view))
            if (handler is Component { IsDestroyed: false }) yield return call(handler);
    }

    private IEnumerator Add(ViewLoadContext context)
    {
        yield return Raise(OnViewWillAdd, context);
        yield return Wait.EndOfFrame;
        Scene? scene = null;
        loadings++;
        try
        {
            yield return AssetBundleService.Instance.LoadSceneAsync(context.Path, loaded =>
            {
                scene = loaded;
                // Nothing shows that has nothing to say yet.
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
            // Without a view nothing could ever close it.
            if (scene is not null) yield return Game.Scenes.Unload(scene);
            throw new InvalidOperationException(MissingView + context.Path);
        }
        IViewBase state = view;
        (state.PathInternal, state.SceneInternal, state.IsLoadingInternal) = (context.Path, scene, true);
        views.Add(view);
        try
        {
            yield return Load(view, context);
            yield return Tell<IViewDidAddHandler>(view, handler => handler.OnViewDidAdd(context));
        }
        finally
        {
            // Also when it breaks off: what is open can be closed.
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
            yield return Tell<IViewDidLoadHandler>(view, handler => handler.OnViewDidLoad(context));
            state.IsLoadedInternal = true;
        }
        finally
        {
            state.IsLoadingInternal = false;
        }
    }

    private IEnumerator Change(ViewLoadContext context)
    {
        // While the old views close, and so that what both use isn't released with them.
        AssetBundleService.Instance.ReadAhead(context.Path, context.Context?.PicturesAhead ?? []);
        context.Context?.AskAhead();
        yield return Raise(OnViewWillChange, context);
        var closing = new Stack<ViewBase>(views);
        while (closing.Count > 0)
        {
            yield return Tell<IViewWillChangeHandler>(closing.Peek(), handler => handler.OnViewWillChange(context));
            yield return Remove(closing.Pop());
        }
        yield return Add(context);
        if (GetView(context.Path) is { } opened) yield return Tell<IViewDidChangeHandler>(opened, handler => handler.OnViewDidChange(context));
        yield return Raise(OnViewDidChange, context);
    }

    private IEnumerator Remove(ViewBase? view)
    {
        if (view is null) throw new ArgumentException("削除対象のviewが存在しません");
        IViewBase state = view;
        if (state.IsRemovingInternal)
        {
            yield return Gone(view);
            yield break;
        }
        state.IsRemovingInternal = true;
        var context = new ViewRemoveContext { Path = view.Path };
        yield return Wait.While(() => state.IsLoadingInternal);
        foreach (var handler in ViewHandlerOrder.HandlersOf<IViewWillRemoveHandler>(view)) yield return Surely(() => handler.OnViewWillRemove(context));
        yield return Raise(OnViewWillRemove, context);
        views.Remove(view);
        yield return Game.Scenes.Unload(state.SceneInternal ?? view.Object.Scene);
        // Whoever now releases what nobody holds would find the whole view held here.
        (view, state) = (null, null!);
        yield return Raise(OnViewDidRemove, context);
    }

    /// <summary>By itself, because an iterator holds a parameter that one of its lambdas uses to its end.</summary>
    private static Wait Gone(ViewBase view) => Wait.While(() => view.Exists());

    private IEnumerator Raise(ViewRemoveDelegate? subscribers, ViewRemoveContext context)
    {
        foreach (var subscriber in Delegate.EnumerateInvocationList(subscribers)) yield return Surely(() => subscriber(context));
    }

    /// <summary>A part of a removal: its failure is told and ends nothing else, or the view would stay for ever.</summary>
    private Step Surely(Func<IEnumerator> call)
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
            // When the service itself ends, so does everyone whom it could tell.
            if (!isComplete && IsActive)
                foreach (var subscriber in Delegate.EnumerateInvocationList(OnViewBrokenOff)) Surely(() => subscriber(context));
        }
    }
}
