using System.Collections;

namespace Tivane;

/// <summary>
/// A button that plays a sound when clicked, has a second action for a long press, and can look locked. It ignores touches while several fingers are
/// on the screen.
/// </summary>
public sealed class StandardButton : Button, IUpdate
{
    private const string lockedAnimatorStateName = "Locked";
    private const float OffIconAlpha = 0.6f;

    private readonly TintPassDown passDown = new();

    [FromScene] private bool locked;
    [FromScene] private bool isPlaySe = true;
    [FromScene] private SeId seId = SeId.SeOk;
    [FromScene] private float pressTime = 1;

    /// <summary>Whether icons and labels on the button also get the alpha of its image.</summary>
    [FromScene] private bool isUseAlpha = true;
    private Image? cachedImage;
    private Animator? cachedAnimator;
    private Step? longPressStep;

    /// <summary>
    /// Called when the button has been held for <see cref="pressTime"/> seconds. The following click then doesn't call the methods that the scene
    /// file binds to the click event.
    /// </summary>
    [FromScene] public SceneEvent OnLongPress { get; } = new();

    /// <summary>The <see cref="Image"/> on the button's own object.</summary>
    public Image? CachedImage => cachedImage.Exists() ? cachedImage : cachedImage = Get<Image>();

    public Animator? CachedAnimator => cachedAnimator.Exists() ? cachedAnimator : cachedAnimator = Get<Animator>();

    /// <summary>Whether the button looks locked. It can still be clicked: the click handler has to check this property.</summary>
    public bool Locked
    {
        get => locked;
        set
        {
            if (locked == value) return;
            locked = value;
            CachedAnimator?.SetBool(lockedAnimatorStateName, value);
        }
    }

    public bool IsPlaySe { get => isPlaySe; set => isPlaySe = value; }

    public SeId SeId { get => seId; set => seId = value; }

    private static bool IsMultiTouch => InputService.IsValid && InputService.Instance.IsMultiTouch;

    private static bool IsTouched => !InputService.IsValid || InputService.Instance.TouchCount != 0;

    public void PlaySe() => ClickSound.Play(this, isPlaySe, seId);

    /// <summary>Enables or disables the click handlers that are bound in the scene file. Handlers added by code are not affected.</summary>
    public void UpdateAllListenerState(bool state) => OnClick.AreBoundMethodsEnabled = state;

    public override void OnPointerDown(PointerEvent pointer)
    {
        if (!Interactable || IsMultiTouch) return;
        base.OnPointerDown(pointer);
        // The last long press may have disabled the handlers.
        UpdateAllListenerState(true);
        longPressStep ??= StartStep(WaitForLongPress());
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        // A release also counts while a second finger is down. Otherwise the button would keep looking pressed, and the next long press would fail.
        base.OnPointerUp(pointer);
        EndLongPress();
    }

    public override void OnPointerClick(PointerEvent pointer)
    {
        if (!Interactable || IsMultiTouch) return;
        PlaySe();
        base.OnPointerClick(pointer);
    }

    public override void OnSubmit()
    {
        // Keys must not press a button while input is locked. The lock itself blocks only touches.
        if (IsMultiTouch || InputService.IsValid && InputService.Instance.IsLocked) return;
        PlaySe();
        base.OnSubmit();
    }

    public void Update()
    {
        // Icons and labels change only if the button has a separate sprite for the disabled state. Otherwise its tint shows that state.
        var hasOffFace = DisabledSprite is not null;
        passDown.Update(CachedImage, isUseAlpha, hasOffFace && !IsInteractable ? OffIconAlpha : 1, hasOffFace && (locked || !IsInteractable));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (locked) CachedAnimator?.SetBool(lockedAnimatorStateName, true);
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        EndLongPress();
    }

    private void EndLongPress()
    {
        longPressStep?.Stop();
        longPressStep = null;
    }

    private IEnumerator WaitForLongPress()
    {
        yield return Wait.Seconds(pressTime);
        // Without an action for it, a long press is only a slow click.
        if (!OnLongPress.HasListeners) yield break;
        // While input is locked, the view may already be closing. The lock itself blocks only new touches.
        if (!Interactable || IsMultiTouch || !IsTouched || InputService.IsValid && InputService.Instance.IsLocked) yield break;
        UpdateAllListenerState(false);
        OnLongPress.Invoke();
    }
}
