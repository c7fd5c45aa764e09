namespace Tivane.Engine;

/// <summary>
/// Base of all controls. They can be made to ignore input (<see cref="Interactable"/>), get the focus when pressed, and show their state.
/// </summary>
public abstract class Selectable : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    private readonly ControlLook look;
    private bool isPressed;
    private bool isOver;

    /// <summary>Whether the mouse is over the control with no button held. Unlike <see cref="isOver"/>, never true for a finger.</summary>
    private bool isHovered;

    protected Selectable() => look = new(this);

    /// <summary>The control's own switch. <see cref="IsInteractable"/> also depends on the groups around the control.</summary>
    [FromScene]
    public bool Interactable
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ShowState();
        }
    } = true;

    /// <summary>The graphic that shows the control's state. If none is set, the one on the control's own object.</summary>
    [FromScene] public Graphic? Graphic { get => field ?? DefaultGraphic; set; }

    [FromScene] public Color HighlightedColor { get; set; } = new(0.96f, 0.96f, 0.96f);

    [FromScene] public Color PressedColor { get; set; } = new(0.78f, 0.78f, 0.78f);

    [FromScene] public Color DisabledColor { get; set; } = new(0.6f, 0.6f, 0.6f);

    /// <summary>
    /// Replaces the control's usual sprite while it is highlighted. If null, the control is tinted by <see cref="HighlightedColor"/> instead.
    /// </summary>
    [FromScene] public Sprite? HighlightedSprite { get; set; }

    [FromScene] public Sprite? PressedSprite { get; set; }

    [FromScene] public Sprite? DisabledSprite { get; set; }

    /// <summary>Whether the control reacts to input: it is switched on, and no <see cref="CanvasGroup"/> above disables it.</summary>
    public bool IsInteractable => Interactable && CanvasGroup.AreControlsEnabled(Object);

    public ControlState State =>
        !IsInteractable ? ControlState.Disabled :
        isPressed && isOver ? ControlState.Pressed :
        isHovered ? ControlState.Highlighted :
        ControlState.Normal;

    public virtual void OnPointerDown(PointerEvent pointer)
    {
        if (!IsInteractable) return;
        (isPressed, isHovered) = (true, false);
        Game.Input.Focus = this;
        ShowState();
    }

    public virtual void OnPointerUp(PointerEvent pointer)
    {
        (isPressed, isHovered) = (false, isOver && pointer.Id == Input.Mouse);
        ShowState();
    }

    public virtual void OnPointerEnter(PointerEvent pointer)
    {
        (isOver, isHovered) = (true, !pointer.IsHeld);
        ShowState();
    }

    public virtual void OnPointerExit(PointerEvent pointer)
    {
        (isOver, isHovered) = (false, false);
        ShowState();
    }

    /// <summary>Called when the control gets the focus.</summary>
    public virtual void OnSelect() { }

    public virtual void OnDeselect() { }

    /// <summary>Called when Enter is pressed while the control has the focus.</summary>
    public virtual void OnSubmit() { }

    /// <summary>Called when a key is pressed while the control has the focus. Returns false to leave the key to the rest of the game.</summary>
    protected internal virtual bool OnKey(KeyPress key)
    {
        if (key is not { Key: KeyCode.Enter, IsRepeat: false } || !IsInteractable) return false;
        OnSubmit();
        return true;
    }

    protected internal virtual void OnText(string text) { }

    protected internal virtual void OnComposition(string text, int caret) { }

    protected virtual Graphic? DefaultGraphic => Get<Graphic>();

    protected override void OnEnable() => look.Begin(State);

    protected override void OnDisable()
    {
        (isPressed, isOver, isHovered) = (false, false, false);
        look.Begin(ControlState.Normal);
        Game.Input.CancelPress(this);
    }

    protected internal override void OnParentChanged() => ShowState();

    /// <summary>
    /// Raises an event for a changed value. While the scene is still loading, the value from the scene file is reported only if code has already
    /// added a callback, as a <see cref="ScrollView"/> does to its bars. If the event only has methods that the scene file binds, it isn't raised yet,
    /// because their components may not be created.
    /// </summary>
    protected void Report<T>(SceneEvent<T> changed, T value)
    {
        if (IsCreated || changed.HasAdded) changed.Invoke(value);
    }

    internal void ShowState()
    {
        if (IsActive) look.Show(State);
    }
}
