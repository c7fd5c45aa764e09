using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// The player's input. The window and the test driver add events as they happen; every frame starts by handling them in this order. Most components
/// handle them through an interface such as <see cref="IPointerClick"/>. The properties of this class are for code that checks the input once a
/// frame.
/// </summary>
public sealed class Input
{
    /// <summary>Id of the mouse as a pointer. Fingers have ids from 0.</summary>
    public const int Mouse = -1;

    private readonly Pointers pointers = new();
    private readonly Keyboard keyboard = new();

    /// <summary>Events for the next frame. <see cref="passing"/> contains those that are being handled.</summary>
    private List<InputEvent> arriving = [];
    private List<InputEvent> passing = [];

    /// <summary>
    /// Distance, in screen units, that a pointer has to move before its press becomes a drag. Above 0, because a finger never lies quite still.
    /// </summary>
    public float DragThreshold { get; set; } = 10;

    /// <summary>The pointers that were held at any time in this frame, including those that have been lifted in it.</summary>
    public IReadOnlyList<PointerEvent> Touches => pointers.Touches;

    public int TouchCount => pointers.Touches.Count;

    /// <summary>Whether the first finger or the mouse was pressed in this frame.</summary>
    public bool PressBegan => pointers.Primary.DownFrame == Game.Time.Frame;

    public bool IsPressed => pointers.Primary.IsHeld;

    public bool PressEnded => pointers.Primary.UpFrame == Game.Time.Frame;

    /// <summary>Current or last position of the first finger or the mouse, in screen units.</summary>
    public Vector2 Position => pointers.Primary.Position;

    /// <summary>The control that gets keys and typed text before anything else.</summary>
    public Selectable? Focus
    {
        get;
        set
        {
            if (field == value) return;
            var before = field;
            field = value;
            if (before is not null) Game.Guard(before, static control => control.OnDeselect());
            if (value is not null && field == value) Game.Guard(value, static control => control.OnSelect());
        }
    }

    /// <summary>Screen area of the caret, beside which an input method opens its window. Null while no text is being edited.</summary>
    public Rect? TextPlace => Focus is TextField { IsEditing: true } edited ? edited.CaretOnScreen : null;

    /// <summary>
    /// The keys pressed and released in this frame, in the order of these events. Leaves out presses that the control with the focus has handled,
    /// such as typing in a text field.
    /// </summary>
    public IReadOnlyList<KeyMove> KeyMoves => keyboard.Moves;

    /// <summary>
    /// Time of the earliest event that was postponed to the next frame, on the scale of <see cref="Time.RealMoment"/>; null if there is none. Events
    /// are postponed so that each press lasts at least one frame. Input after this time is not complete yet.
    /// </summary>
    public double? WaitingSince { get; private set; }

    public IClipboard Clipboard { get; set; } = new PrivateClipboard();

    /// <summary>Whether the key was pressed in this frame and the control with the focus has not handled it.</summary>
    public bool WentDown(KeyCode key) => keyboard.WentDown(key);

    public bool IsHeld(KeyCode key) => keyboard.IsHeld(key);

    /// <param name="pointer">Id of the finger, or <see cref="Mouse"/>.</param>
    /// <param name="position">In screen units; <see cref="GameScreen.FromWindow"/> converts from pixels of the window.</param>
    /// <param name="time">When the event happened, on the scale of <see cref="Time.RealMoment"/>; null for now.</param>
    public void Touch(int pointer, TouchPhase phase, Vector2 position, double? time = null) =>
        arriving.Add(new(InputKind.Touch) { Pointer = pointer, Phase = phase, Position = position, Time = time ?? Game.Time.RealMoment });

    /// <param name="position">Position of the mouse, in screen units.</param>
    /// <param name="notches">How far the wheel was turned; up and right are positive.</param>
    /// <param name="time">When the event happened, on the scale of <see cref="Time.RealMoment"/>; null for now.</param>
    public void Wheel(Vector2 position, Vector2 notches, double? time = null) =>
        arriving.Add(new(InputKind.Wheel) { Position = position, Wheel = notches, Time = time ?? Game.Time.RealMoment });

    /// <param name="key">The pressed key, with the modifier keys that are held.</param>
    /// <param name="time">When the event happened, on the scale of <see cref="Time.RealMoment"/>; null for now.</param>
    public void KeyDown(KeyPress key, double? time = null) => arriving.Add(new(InputKind.KeyDown) { Key = key, Time = time ?? Game.Time.RealMoment });

    /// <param name="time">When the event happened, on the scale of <see cref="Time.RealMoment"/>; null for now.</param>
    public void KeyUp(KeyCode key, double? time = null) => arriving.Add(new(InputKind.KeyUp) { Key = new(key), Time = time ?? Game.Time.RealMoment });

    /// <summary>Adds typed characters, which the control with the focus gets in the next frame.</summary>
    public void Text(string text) => arriving.Add(new(InputKind.Text) { Text = text, Time = Game.Time.RealMoment });

    /// <summary>
    /// Adds the text that an input method is composing and may still change. Empty when the composition has ended or was cancelled.
    /// </summary>
    /// <param name="caret">Index in the composed text at which typing continues.</param>
    public void Composition(string text, int caret) => arriving.Add(new(InputKind.Composition) { Text = text, Caret = caret, Time = Game.Time.RealMoment });

    /// <summary>Cancels all touches and releases all keys. Called when the window loses the focus, because it gets no more events then.</summary>
    public void CancelAll()
    {
        // Presses added since the last frame have not been handled yet, so their cancellations are added behind them.
        for (var i = arriving.Count - 1; i >= 0; i--)
        {
            var item = arriving[i];
            if (item is { Kind: InputKind.Touch, Phase: TouchPhase.Down }) Touch(item.Pointer, TouchPhase.Cancel, item.Position);
            else if (item.Kind == InputKind.KeyDown) KeyUp(item.Key.Key);
        }
        foreach (var pointer in pointers.Touches) Touch(pointer.Id, TouchPhase.Cancel, pointer.Position);
        foreach (var key in Enum.GetValues<KeyCode>())
            if (keyboard.IsHeld(key)) KeyUp(key);
    }

    /// <summary>Handles all events that were added since the previous frame. Called at the beginning of each frame.</summary>
    internal void Dispatch()
    {
        pointers.BeginFrame();
        keyboard.Moves.Clear();
        WaitingSince = null;
        (arriving, passing) = (passing, arriving);
        var isTouchWaiting = false;
        for (var i = 0; i < passing.Count; i++)
        {
            var item = passing[i];
            if (item.Kind == InputKind.Touch && pointers.MustWait(item.Pointer, item.Phase)) isTouchWaiting = true;
            // Keyboard input after a postponed touch is postponed as well, since the touch may move the focus to another control.
            else if (!item.IsFromKeyboard || !isTouchWaiting && !MustKeyWait(item))
            {
                Handle(item, i + 1 < passing.Count ? passing[i + 1] : default);
                continue;
            }
            arriving.Add(item);
            WaitingSince = Math.Min(WaitingSince ?? item.Time, item.Time);
        }
        passing.Clear();
    }

    /// <summary>Removes the focus from its control if something outside of this control was touched.</summary>
    internal void LeaveFocus(Graphic? touched)
    {
        if (Focus is { } focus && touched?.Object.GetAbove<Selectable>() != focus) Focus = null;
    }

    /// <summary>
    /// Called when the component of a control is disabled: the control loses the focus, and a press on it causes no click any more, even if the
    /// component is enabled again before the release.
    /// </summary>
    internal void CancelPress(Selectable control)
    {
        pointers.CancelPress(control.Object, endsDrag: false);
        if (Focus == control) Focus = null;
    }

    /// <summary>
    /// Called when an object is deactivated: it gets no more events of a touch in progress, even if it is activated again before the release.
    /// </summary>
    internal void CancelPress(SceneObject hidden) => pointers.CancelPress(hidden, endsDrag: true);

    private bool MustKeyWait(in InputEvent item) =>
        item.Kind is InputKind.KeyDown or InputKind.KeyUp && keyboard.MustWait(item.Key.Key, item.Kind == InputKind.KeyDown);

    private void Handle(in InputEvent item, in InputEvent next)
    {
        switch (item.Kind)
        {
            case InputKind.Touch:
                pointers.Handle(item, isFollowedByMove: next is { Kind: InputKind.Touch, Phase: TouchPhase.Move } && next.Pointer == item.Pointer);
                break;
            case InputKind.Wheel:
                pointers.HandleWheel(item);
                break;
            case InputKind.KeyDown:
                if (!IsUsedByFocus(item)) keyboard.Press(item.Key.Key, item.Time);
                break;
            case InputKind.KeyUp:
                keyboard.Release(item.Key.Key, item.Time);
                break;
            default:
                IsUsedByFocus(item);
                break;
        }
    }

    /// <summary>Passes a key press or typed text to the control with the focus. Returns whether this control has handled it.</summary>
    private bool IsUsedByFocus(in InputEvent item)
    {
        if (Focus is not { } focus) return false;
        try
        {
            if (item.Kind == InputKind.KeyDown) return focus.OnKey(item.Key);
            if (item.Kind == InputKind.Text) focus.OnText(item.Text);
            else focus.OnComposition(item.Text, item.Caret);
        }
        catch (Exception exception)
        {
            Game.Log.Exception(exception, $"in the typing into {focus}");
        }
        return true;
    }
}
