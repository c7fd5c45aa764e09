namespace Tivane.Engine;

/// <summary>What all controls share: they can be switched off, take the focus when pressed, and show their state.</summary>
public abstract class Selectable : Component, IPointerDown, IPointerUp, IPointerEnter, IPointerExit
{
    private readonly ControlLook look;
    private bool isPressed;
    private bool isOver;
    private bool isHovered;

    protected Selectable() => look = new(this);

    /// <summary>The control's own switch; see also <see cref="IsInteractable"/>.</summary>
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

    /// <summary>The picture that shows the state; the one on the control's own object unless given.</summary>
    [FromScene] public Graphic? Graphic { get => field ?? DefaultGraphic; set; }

    [FromScene] public Color HighlightedColor { get; set; } = new(0.96f, 0.96f, 0.96f);

    [FromScene] public Color PressedColor { get; set; } = new(0.78f, 0.78f, 0.78f);

    [FromScene] public Color DisabledColor { get; set; } = new(0.6f, 0.6f, 0.6f);

    /// <summary>Shown in a state instead of the usual picture; the colours count only where there is none.</summary>
    [FromScene] public Sprite? HighlightedSprite { get; set; }

    [FromScene] public Sprite? PressedSprite { get; set; }

    [FromScene] public Sprite? DisabledSprite { get; set; }

    /// <summary>Whether it can be used: switched on, with no group above that switches it off.</summary>
    public bool IsInteractable => Interactable && CanvasGroup.LetControlsWork(Object);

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

    /// <summary>It has got the focus.</summary>
    public virtual void OnSelect() { }

    public virtual void OnDeselect() { }

    /// <summary>Enter was pressed while it has the focus.</summary>
    public virtual void OnSubmit() { }

    /// <summary>A key while it has the focus; false leaves it to others.</summary>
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

    /// <summary>What a scene file sets is no change, and nobody listens then but methods of components that don't run yet.</summary>
    protected void Report<T>(SceneEvent<T> changed, T value)
    {
        if (IsCreated || changed.HasAdded) changed.Invoke(value);
    }

    internal void ShowState()
    {
        if (IsActive) look.Show(State);
    }
}
