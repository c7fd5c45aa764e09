using System.Collections;

namespace Tivane;

/// <summary>
/// A button that clicks with a sound, does something else when it is held, and can look locked. It leaves touches of several fingers alone.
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
    [FromScene] private bool isUseAlpha = true;
    private Image? cachedImage;
    private Animator? cachedAnimator;
    private bool isPress;
    private Step? longPressStep;

    /// <summary>Called instead of the methods that the scene binds to the click, when the button is held.</summary>
    [FromScene] public SceneEvent OnLongPress { get; } = new();

    /// <summary>The picture on the button's own object.</summary>
    public Image? CachedImage => cachedImage.Exists() ? cachedImage : cachedImage = Get<Image>();

    public Animator? CachedAnimator => cachedAnimator.Exists() ? cachedAnimator : cachedAnimator = Get<Animator>();

    /// <summary>Only a look: whoever locks a button asks for it when it is clicked.</summary>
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

    /// <summary>Switches the methods on or off that the scene binds to the click, and none that code has added.</summary>
    public void UpdateAllListenerState(bool state) => OnClick.AreBoundOn = state;

    public override void OnPointerDown(PointerEvent pointer)
    {
        if (!Interactable || IsMultiTouch) return;
        base.OnPointerDown(pointer);
        isPress = true;
        UpdateAllListenerState(true);
        longPressStep ??= StartStep(WaitForLongPress());
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        isPress = false;
        // Also with a second finger down, or the button would go on looking pressed.
        base.OnPointerUp(pointer);
        if (!Interactable || IsMultiTouch) return;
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
        // A lock holds touches back, but not the keys of the control that was used last.
        if (IsMultiTouch || InputService.IsValid && InputService.Instance.IsLocked) return;
        PlaySe();
        base.OnSubmit();
    }

    public void Update()
    {
        // Without a face for it, the tint of the picture says all.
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
        isPress = false;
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
        if (isPress && Interactable && !IsMultiTouch && IsTouched)
        {
            UpdateAllListenerState(false);
            OnLongPress.Invoke();
        }
        isPress = false;
    }
}
