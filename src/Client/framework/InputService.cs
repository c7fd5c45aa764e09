using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Decides whether the player's touches reach the screens: while anyone holds a lock, a blocker in front of everything swallows them. It also
/// turns the back key into what going back means on the screen that is open.
/// </summary>
public sealed class InputService : SingletonComponent<InputService>, IUpdate
{
    /// <summary>What the view stack holds locks for, an entry for each lock.</summary>
    private readonly List<object> lockedFor = [];

    /// <summary>Covers the whole screen above all views.</summary>
    [FromScene] private SimpleGraphic? screen;

    /// <summary>On which the effects lie that follow the finger.</summary>
    [FromScene] private Canvas? tapCanvas;

    /// <summary>Begins anew wherever a press begins.</summary>
    [FromScene] private SceneObject? tapEffect;

    /// <summary>Its particles trail behind a held press.</summary>
    [FromScene] private SceneObject? swipeEffect;

    private int count;
    private bool isTapEffectEnable = true;

    public bool IsLocked => count > 0;

    public bool IsMultiTouch => Game.Input.TouchCount > 1;

    public int TouchCount => Game.Input.TouchCount;

    /// <summary>Whether effects follow the finger; also while touches are held back.</summary>
    public bool IsTapEffectEnable
    {
        get => isTapEffectEnable;
        set
        {
            isTapEffectEnable = value;
            if (!value) SetSwipeEffectEnable(false);
        }
    }

    /// <summary>Whether the back key is listened to. Only Android phones have one.</summary>
    public bool IsBackButtonEnable { get; set; }

    public void Lock()
    {
        count++;
        Apply();
    }

    /// <summary>Gives one lock back; one too many does no harm.</summary>
    public void Unlock()
    {
        count = Math.Max(0, count - 1);
        Apply();
    }

    /// <summary>
    /// A lock that ends with its block, also when the step around it is broken off: <c>using var input = InputService.Instance.ScopeLock();</c>
    /// </summary>
    public LockObject ScopeLock() => new();

    public void SetSwipeEffectEnable(bool enable)
    {
        foreach (var particles in swipeEffect?.GetAllBelow<ParticleSystem>() ?? []) particles.Emits = enable;
    }

    public IEnumerator LockFromViewLoad(ViewLoadContext viewLoadEvent) => LockFor(viewLoadEvent);

    public IEnumerator UnlockFromViewLoad(ViewLoadContext viewLoadEvent) => UnlockFor(viewLoadEvent);

    public IEnumerator LockFromViewRemove(ViewRemoveContext viewRemoveEvent) => LockFor(viewRemoveEvent);

    public IEnumerator UnlockFromViewRemove(ViewRemoveContext viewRemoveEvent) => UnlockFor(viewRemoveEvent);

    public void Update()
    {
        if (isTapEffectEnable) UpdateTapEffect();
        UpdateBackButton();
    }

    protected override IEnumerator OnInitialize()
    {
        var views = ViewService.Instance;
        views.OnViewWillAdd += LockFromViewLoad;
        views.OnViewDidAdd += UnlockFromViewLoad;
        views.OnViewWillChange += LockFromViewLoad;
        views.OnViewDidChange += UnlockFromViewLoad;
        views.OnViewWillRemove += LockFromViewRemove;
        views.OnViewDidRemove += UnlockFromViewRemove;
        views.OnViewBrokenOff += UnlockBrokenOff;
        SetSwipeEffectEnable(false);
        IsBackButtonEnable = PlatformHelper.PlatformType == PlatformType.Android;
        yield break;
    }

    private IEnumerator LockFor(object viewEvent)
    {
        lockedFor.Add(viewEvent);
        Lock();
        yield break;
    }

    private IEnumerator UnlockFor(object viewEvent)
    {
        if (lockedFor.Remove(viewEvent)) Unlock();
        yield break;
    }

    /// <summary>A change holds one lock for itself and one for the view that it opens.</summary>
    private IEnumerator UnlockBrokenOff(ViewLoadContext viewLoadEvent)
    {
        while (lockedFor.Remove(viewLoadEvent)) Unlock();
        yield break;
    }

    private void Apply()
    {
        if (screen is null || screen.Object.Active == IsLocked) return;
        screen.Object.Active = IsLocked;
        // The control that was used last would still hear the Enter key.
        if (IsLocked) Game.Input.Focus = null;
    }

    private void UpdateTapEffect()
    {
        var input = Game.Input;
        if (input.PressBegan && tapEffect is not null)
        {
            MoveToFinger(tapEffect);
            tapEffect.Active = false;
            tapEffect.Active = true;
        }
        if (input.IsPressed) MoveToFinger(swipeEffect);
        if (input.PressBegan) SetSwipeEffectEnable(true);
        if (input.PressEnded) SetSwipeEffectEnable(false);
    }

    private void MoveToFinger(SceneObject? effect)
    {
        if (effect is not null && tapCanvas is not null && Game.Display.ToLocal(tapCanvas, Game.Input.Position) is { } place)
            effect.Transform.LocalPosition = new(place, 0);
    }

    private void UpdateBackButton()
    {
        if (!IsBackButtonEnable || IsLocked || ErrorService.IsValid && ErrorService.Instance.IsShow || !Game.Input.WentDown(KeyCode.Escape)) return;
        if (GlobalMenuService.IsValid && GlobalMenuService.Instance.Footer is { IsTapMenu: true } footer && footer.IsOpenFooterMenu())
        {
            footer.CloseMenu(true);
            return;
        }
        foreach (var view in ViewService.Instance.GetViews<TivaneViewBase>().Reverse())
            if (view.Object.GetAllBelow<BackButtonHandler>().AsEnumerable().Reverse().Any(static handler => handler.Execution())) return;
    }

    /// <summary>One lock, given back when it is disposed.</summary>
    public sealed class LockObject : IDisposable
    {
        private bool isUnlocked;

        internal LockObject() => Instance.Lock();

        public void Dispose()
        {
            if (isUnlocked) return;
            isUnlocked = true;
            // A step that holds a lock may outlive the service, when everything is closed.
            if (IsValid) Instance.Unlock();
        }
    }
}
