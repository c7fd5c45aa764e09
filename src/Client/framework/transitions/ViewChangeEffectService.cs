using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Plays the visual effect that a view's context selects while the view opens. The alpha fade and the loading screen are used only when a view
/// replaces all others; the darkened background is also used for views that open on top of others.
/// </summary>
public sealed class ViewChangeEffectService : SingletonComponent<ViewChangeEffectService>
{
    /// <summary>The changes of views in progress. There is rarely more than one, but the maintenance screen can open during a long load.</summary>
    private readonly List<ViewLoadContext> changes = [];

    [FromScene] private ViewChangeAlphaFadeEffect alphaFadeEffect = null!;
    [FromScene] private ViewChangeMiddleLoadingEffect middleLoadingEffect = null!;
    [FromScene] private ViewBackgroundFocusEffect backgroundFocusEffect = null!;

    public ViewChangeAlphaFadeEffect AlphaFadeEffect => alphaFadeEffect;

    public ViewChangeMiddleLoadingEffect MiddleLoadingEffect => middleLoadingEffect;

    public ViewBackgroundFocusEffect BackgroundFocusEffect => backgroundFocusEffect;

    /// <summary>
    /// Whether the old screen is fading into a new one. The player sees this and waits for it, unlike a change behind the loading screen.
    /// </summary>
    public bool IsChangingInSight => ChangeEffect == alphaFadeEffect;

    /// <summary>Whether a screenshot of the old screen or the loading screen hides all views at the moment.</summary>
    public bool IsCovering => alphaFadeEffect.IsCovering || changes.Count > 0 && ChangeEffect == middleLoadingEffect;

    /// <summary>Loads the texture for the darkened background. Called during the start-up.</summary>
    public IEnumerator Setup() => backgroundFocusEffect.LoadTexture();

    public IEnumerator OnViewWillAdd(ViewLoadContext load) => RunEffects(load, effect => effect.OnViewWillAdd(load));

    public IEnumerator OnViewDidLoad(ViewLoadContext load) => RunEffects(load, effect => effect.OnViewDidLoad(load));

    public IEnumerator OnViewDidAdd(ViewLoadContext load)
    {
        yield return RunEffects(load, effect => effect.OnViewDidAdd(load));
        if (!IsCovering && Array.FindLast(ViewService.Instance.GetViews<TivaneViewBase>(), view => view.Path == load.Path) is { FillsScreen: true } view)
            yield return FadeIn(view.Object.Scene);
    }

    public IEnumerator OnViewWillChange(ViewLoadContext load)
    {
        if (load.Context is not null) changes.Add(load);
        if (TransitionOf(load) == TransitionType.MiddleLoading)
        {
            alphaFadeEffect.DisposeSpare();
            AssetBundleService.Instance.ForgetRecent();
        }
        yield return RunEffects(load, effect => effect.OnViewWillChange(load));
        // The effect covers the old views now, so the change doesn't wait for their closing animations.
        if (IsCovering)
            foreach (var view in ViewService.Instance.GetViews<ViewService.ViewBase>()) view.Object.Scene.IsCovered = true;
    }

    public IEnumerator OnViewDidChange(ViewLoadContext load)
    {
        if (!changes.Contains(load)) yield break;
        // When two changes with the same effect overlap, only the last one to end removes what covers the screen.
        if (EffectOf(load) is { } effect && changes.Count(change => EffectOf(change) == effect) == 1) yield return effect.OnViewDidChange(load);
        changes.Remove(load);
    }

    public IEnumerator OnViewWillRemove(ViewRemoveContext remove) => backgroundFocusEffect.OnViewWillRemove(remove);

    public IEnumerator OnViewDidRemove(ViewRemoveContext remove)
    {
        yield return alphaFadeEffect.OnViewDidRemove(remove);
        yield return backgroundFocusEffect.OnViewDidRemove(remove);
    }

    /// <summary>
    /// Fades from the present screen to the next one, which <paramref name="show"/> shows at once. If a change of views has already covered the screen,
    /// that change fades to the next one.
    /// </summary>
    public IEnumerator FadeTo(Action show)
    {
        if (IsCovering) show();
        else yield return alphaFadeEffect.FadeTo(show);
    }

    /// <summary>
    /// Fades from a closing view to those below it, unless a change of views does so. Has to be called before the view or the menu changes; the fade
    /// begins when the view is gone.
    /// </summary>
    public IEnumerator FadeOut(ViewService.ViewBase view)
    {
        if (!IsCovering) yield return alphaFadeEffect.CoverUntilClosed(view);
    }

    protected override IEnumerator OnInitialize()
    {
        var views = ViewService.Instance;
        views.OnViewWillAdd += OnViewWillAdd;
        views.OnViewDidAdd += OnViewDidAdd;
        views.OnViewDidLoad += OnViewDidLoad;
        views.OnViewWillChange += OnViewWillChange;
        views.OnViewDidChange += OnViewDidChange;
        views.OnViewWillRemove += OnViewWillRemove;
        views.OnViewDidRemove += OnViewDidRemove;
        views.OnViewBrokenOff += OnViewBrokenOff;
        yield break;
    }

    /// <summary>The effect of the newest change in progress. It also accompanies all other views that open or close during the change.</summary>
    private ViewChangeEffect? ChangeEffect => changes.Count > 0 ? EffectOf(changes[^1]) : null;

    private ViewChangeEffect? EffectOf(ViewLoadContext change) => TransitionOf(change) switch
    {
        TransitionType.AlphaFade => alphaFadeEffect,
        TransitionType.MiddleLoading => middleLoadingEffect,
        _ => null,
    };

    private static TransitionType TransitionOf(ViewLoadContext load) =>
        (load.Context as TivaneViewContext)?.TransitionType ?? TransitionType.None;

    private IEnumerator RunEffects(ViewLoadContext load, Func<ViewChangeEffect, IEnumerator> step)
    {
        if (load.Context is null) yield break;
        if (ChangeEffect is { } effect) yield return step(effect);
        if (TransitionOf(load) == TransitionType.BackgroundFocus) yield return step(backgroundFocusEffect);
    }

    /// <summary>Hides the scene again for the frame in which a screenshot of the views below it is taken, and then fades to it.</summary>
    private IEnumerator FadeIn(Scene scene)
    {
        using var input = InputService.Instance.ScopeLock();
        scene.IsShown = false;
        try
        {
            yield return FadeTo(() => scene.IsShown = true);
        }
        finally
        {
            scene.IsShown = true;
        }
    }

    private IEnumerator OnViewBrokenOff(ViewLoadContext load)
    {
        var effect = EffectOf(load);
        if (changes.Remove(load) && effect is not null) yield return effect.OnViewBrokenOff(load);
        if (TransitionOf(load) == TransitionType.BackgroundFocus) yield return backgroundFocusEffect.OnViewBrokenOff(load);
    }
}
