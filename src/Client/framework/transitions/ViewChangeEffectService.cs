using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Has the transition that a view's context asks for accompany the events of the view stack. The alpha fade and the loading screen
/// belong to changes of the whole stack; the darkened background comes with every view that asks for it, and is asked at every removal.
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

    /// <summary>One screen becomes another before the player's eyes, and he waits for it.</summary>
    public bool IsChangingInSight => ChangeEffect == alphaFadeEffect;

    /// <summary>Part of the start-up.</summary>
    public IEnumerator Setup() => backgroundFocusEffect.LoadTexture();

    public IEnumerator OnViewWillAdd(ViewLoadContext load) => Accompany(load, effect => effect.OnViewWillAdd(load));

    public IEnumerator OnViewDidLoad(ViewLoadContext load) => Accompany(load, effect => effect.OnViewDidLoad(load));

    public IEnumerator OnViewDidAdd(ViewLoadContext load) => Accompany(load, effect => effect.OnViewDidAdd(load));

    public IEnumerator OnViewWillChange(ViewLoadContext load)
    {
        if (load.Context is not null) changes.Add(load);
        if (TransitionOf(load) == TransitionType.MiddleLoading)
        {
            alphaFadeEffect.LetGo();
            AssetBundleService.Instance.ForgetRecent();
        }
        return Accompany(load, effect => effect.OnViewWillChange(load));
    }

    public IEnumerator OnViewDidChange(ViewLoadContext load)
    {
        if (!changes.Contains(load)) yield break;
        // Where two overlap, the later one still needs what covers the screen.
        if (EffectOf(load) is { } effect && changes.Count(change => EffectOf(change) == effect) == 1) yield return effect.OnViewDidChange(load);
        changes.Remove(load);
    }

    public IEnumerator OnViewWillRemove(ViewRemoveContext remove)
    {
        if (ChangeEffect is { } effect)
        {
            yield return effect.OnViewWillRemove(remove);
            // The change may have ended meanwhile, and nobody else would take away what now covers the screen.
            if (!changes.Exists(change => EffectOf(change) == effect)) yield return effect.OnViewDidChange(new());
        }
        yield return backgroundFocusEffect.OnViewWillRemove(remove);
    }

    public IEnumerator OnViewDidRemove(ViewRemoveContext remove)
    {
        if (ChangeEffect is { } effect) yield return effect.OnViewDidRemove(remove);
        yield return backgroundFocusEffect.OnViewDidRemove(remove);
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

    private static TransitionType TransitionOf(ViewLoadContext load) =>
        (load.Context as TivaneViewContext)?.TransitionType ?? TransitionType.None;

    private IEnumerator Accompany(ViewLoadContext load, Func<ViewChangeEffect, IEnumerator> step)
    {
        if (load.Context is null) yield break;
        if (ChangeEffect is { } effect) yield return step(effect);
        if (TransitionOf(load) == TransitionType.BackgroundFocus) yield return step(backgroundFocusEffect);
    }

    private IEnumerator OnViewBrokenOff(ViewLoadContext load)
    {
        var effect = EffectOf(load);
        if (changes.Remove(load) && effect is not null) yield return effect.OnViewBrokenOff(load);
        if (TransitionOf(load) == TransitionType.BackgroundFocus) yield return backgroundFocusEffect.OnViewBrokenOff(load);
    }
}
