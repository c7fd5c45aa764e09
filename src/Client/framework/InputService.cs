using System.Collections;
using QIR.CORVANTE;

namespace Tivane;

/// <summary>
/// Locks the player's input: while anything holds a lock, an invisible object in front of all views catches every touch. It also handles the back key
/// and shows effects where the player touches the screen.
/// </summary>
public sealed class InputService : SingletonComponent<InputService>, IUpdate
{
    /// <summary>
    /// The event arguments of the views that are opening or closing, for which the input is locked. An event that holds two locks is listed twice.
    /// </summary>
    private readonly List<object> lockedFor = [];

    /// <summary>Covers the whole screen in front of all views. It is active only while the input is locked, and then catches all touches.</summary>
    [FromScene] private SimpleGraphic? screen;

    /// <summary>The canvas with the touch effects. Positions on the screen are converted to its coordinates.</summary>
    [FromScene] private Canvas? tapCanvas;

    /// <summary>The effect that restarts at the finger's position whenever a touch begins.</summary>
    [FromScene] private SceneObject? tapEffect;

    /// <summary>The effect whose particles trail behind the finger during a touch.</summary>
    [FromScene] private SceneObject? swipeEffect;

    /// <summary>The number of locks that are held.</summary>
    private int count;
    private bool isTapEffectEnable = true;

    public bool IsLocked => count > 0;

    public bool IsMultiTouch => Game.Input.TouchCount > 1;

    public int TouchCount => Game.Input.TouchCount;

    /// <summary>Whether effects are shown where the player touches the screen. They are shown even while the input is locked.</summary>
    public bool IsTapEffectEnable
    {
        get => isTapEffectEnable;
        set
        {
            isTapEffectEnable = value;
            if (!value) SetSwipeEffectEnable(false);
        }
    }

    /// <summary>
    /// Whether the back key is handled, which is the Escape key on a computer. On at the start only on Android, because other phones have no such
    /// key.
    /// </summary>
    public bool IsBackButtonEnable { get; set; }

    public void Lock()
    {
        count++;
        Apply();
    }

    /// <summary>Releases one lock. Has no effect when there is none.</summary>
    public void Unlock()
    {
        count = Math.Max(0, count - 1);
        Apply();
    }

    /// <summary>
    /// Locks the input until the returned object is disposed, which also happens when the surrounding step is stopped: <c>using var input =
    /// InputService.Instance.ScopeLock();</c>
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

    /// <summary>
    /// Releases all locks of a view that couldn't be opened. If the view was to replace the others, there may be two: one for the change and one for
    /// the opening.
    /// </summary>
    private IEnumerator UnlockBrokenOff(ViewLoadContext viewLoadEvent)
    {
        while (lockedFor.Remove(viewLoadEvent)) Unlock();
        yield break;
    }

    private void Apply()
    {
        if (screen is null || screen.Object.Active == IsLocked) return;
        screen.Object.Active = IsLocked;
        // Removes the keyboard focus: otherwise the Enter key could still press the control that was used last.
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
        // If the player has opened the menu, the back key only closes it.
        if (GlobalMenuService.IsValid && GlobalMenuService.Instance.Footer is { IsTapMenu: true } footer && footer.IsOpenFooterMenu())
        {
            footer.CloseMenu(true);
            return;
        }
        foreach (var view in ViewService.Instance.GetViews<TivaneViewBase>().Reverse())
            if (view.Object.GetAllBelow<BackButtonHandler>().AsEnumerable().Reverse().Any(static handler => handler.Execution())) return;
    }

    /// <summary>One input lock. It is released when this object is disposed.</summary>
    public sealed class LockObject : IDisposable
    {
        private bool isUnlocked;

        internal LockObject() => Instance.Lock();

        public void Dispose()
        {
            if (isUnlocked) return;
            isUnlocked = true;
            // The service may be gone already: when the whole game closes, it can be destroyed before the step that holds this lock.
            if (IsValid) Instance.Unlock();
        }
    }
}
