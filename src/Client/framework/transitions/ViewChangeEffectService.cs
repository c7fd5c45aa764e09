using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Has the transition that a view's context asks for accompany the events of the view stack. The alpha fade and the loading screen belong to
/// changes of the whole stack; the darkened background comes with every view that asks for it, and is asked at every removal.
/// </summary>
public sealed class ViewChangeEffectService : SingletonComponent<ViewChangeEffectService>
{
    /// <summary>Those under way. There is rarely more than one, but the maintenance screen may come in the middle of a long load.</summary>
    private readonly List<ViewLoadContext> changes = [];

    [FromScene] private ViewChangeAlphaFadeEffect alphaFadeEffect = null!;
    [FromScene] private ViewChangeMiddleLoadingEffect middleLoadingEffect = null!;
    [FromScene] private ViewBackgroundFocusEffect backgroundFocusEffect = null!;

    public ViewChangeAlphaFadeEffect AlphaFadeEffect => alphaFadeEffect;

    public ViewChangeMiddleLoadingEffect MiddleLoadingEffect => middleLoadingEffect;

    public ViewBackgroundFocusEffect BackgroundFocusEffect => backgroundFocusEffect;

    /// <summary>Part of the start-up.</summary>
    public IEnumerator Setup() => backgroundFocusEffect.LoadTexture();

    public IEnumerator OnViewWillAdd(ViewLoadContext viewLoadContext) => Accompany(viewLoadContext, effect => effect.OnViewWillAdd(viewLoadContext));

    public IEnumerator OnViewDidLoad(ViewLoadContext viewLoadContext) => Accompany(viewLoadContext, effect => effect.OnViewDidLoad(viewLoadContext));

    public IEnumerator OnViewDidAdd(ViewLoadContext viewLoadContext) => Accompany(viewLoadContext, effect => effect.OnViewDidAdd(viewLoadContext));

    public IEnumerator OnViewWillChange(ViewLoadContext viewLoadContext)
    {
        if (viewLoadContext.Context is not null) changes.Add(viewLoadContext);
        return Accompany(viewLoadContext, effect => effect.OnViewWillChange(viewLoadContext));
    }

    public IEnumerator OnViewDidChange(ViewLoadContext viewLoadContext)
    {
        if (!changes.Contains(viewLoadContext)) yield break;
        if (EffectOf(viewLoadContext) is { } effect) yield return effect.OnViewDidChange(viewLoadContext);
        changes.Remove(viewLoadContext);
    }

    public IEnumerator OnViewWillRemove(ViewRemoveContext viewRemoveContext)
    {
        if (ChangeEffect is { } effect) yield return effect.OnViewWillRemove(viewRemoveContext);
        yield return backgroundFocusEffect.OnViewWillRemove(viewRemoveContext);
    }

    public IEnumerator OnViewDidRemove(ViewRemoveContext viewRemoveContext)
    {
        if (ChangeEffect is { } effect) yield return effect.OnViewDidRemove(viewRemoveContext);
        yield return backgroundFocusEffect.OnViewDidRemove(viewRemoveContext);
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

    /// <summary>The transition of the change under way. What opens or closes meanwhile is part of it.</summary>
    private ViewChangeEffect? ChangeEffect => changes.Count > 0 ? EffectOf(changes[^1]) : null;

    private ViewChangeEffect? EffectOf(ViewLoadContext change) => TransitionOf(change) switch
    {
        TransitionType.AlphaFade => alphaFadeEffect,
        TransitionType.MiddleLoading => middleLoadingEffect,
        _ => null,
    };

    private static TransitionType TransitionOf(ViewLoadContext viewLoadContext) =>
        (viewLoadContext.Context as TivaneViewContext)?.TransitionType ?? TransitionType.None;

    private IEnumerator Accompany(ViewLoadContext viewLoadContext, Func<ViewChangeEffect, IEnumerator> step)
    {
        if (viewLoadContext.Context is null) yield break;
        if (ChangeEffect is { } effect) yield return step(effect);
        if (TransitionOf(viewLoadContext) == TransitionType.BackgroundFocus) yield return step(backgroundFocusEffect);
    }

    private IEnumerator OnViewBrokenOff(ViewLoadContext viewLoadContext)
    {
        var effect = EffectOf(viewLoadContext);
        if (changes.Remove(viewLoadContext) && effect is not null) yield return effect.OnViewBrokenOff(viewLoadContext);
        if (TransitionOf(viewLoadContext) == TransitionType.BackgroundFocus) yield return backgroundFocusEffect.OnViewBrokenOff(viewLoadContext);
    }
}
