using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// What the player does. The window and the test driver put events in as they happen; each frame begins by handing them out in their order.
/// Most code handles them by an interface such as <see cref="IPointerClick"/>; the properties here are for who looks once a frame.
/// </summary>
public sealed class Input
{
    /// <summary>The pointer that is the mouse. Fingers have numbers from 0.</summary>
    public const int Mouse = -1;

    private readonly Pointers pointers = new();
    private readonly Keyboard keyboard = new();
    private List<InputEvent> arriving = [];
    private List<InputEvent> passing = [];

    /// <summary>How far a pointer moves, in units, before its press becomes a drag: a finger never lies quite still.</summary>
    public float DragThreshold { get; set; } = 10;

    /// <summary>Pointers held at any moment of this frame, also those lifted in it.</summary>
    public IReadOnlyList<PointerEvent> Touches => pointers.Touches;

    public int TouchCount => pointers.Touches.Count;

    /// <summary>The first finger, or the mouse, went down in this frame.</summary>
    public bool PressBegan => pointers.Primary.DownFrame == Game.Time.Frame;

    public bool IsPressed => pointers.Primary.IsHeld;

    public bool PressEnded => pointers.Primary.UpFrame == Game.Time.Frame;

    /// <summary>Where the first finger is or was last, or the mouse.</summary>
    public Vector2 Position => pointers.Primary.Position;

    /// <summary>The control that gets keys and typed text first.</summary>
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

    /// <summary>Where typed text goes on the screen, for the window of an input method; none while nobody edits a text.</summary>
    public Rect? TextPlace => Focus is TextField { IsEditing: true } edited ? edited.CaretOnScreen : null;

    /// <summary>The keys that went down or up in this frame, in their order. What a text field has used is not among them.</summary>
    public IReadOnlyList<KeyMove> KeyMoves => keyboard.Moves;

    /// <summary>
    /// From this moment on, compared with <see cref="Time.RealMoment"/>, not all is known yet that the player did: some of it waits for the next
    /// frame, so that each press lasts at least one. None while nothing waits.
    /// </summary>
    public double? WaitingSince { get; private set; }

    public IClipboard Clipboard { get; set; } = new PrivateClipboard();

    /// <summary>The key went down in this frame, and no text field has used it.</summary>
    public bool WentDown(KeyCode key) => keyboard.WentDown(key);

    public bool IsHeld(KeyCode key) => keyboard.IsHeld(key);

    /// <param name="pointer">Which finger, or <see cref="Mouse"/>.</param>
    /// <param name="phase">What it did.</param>
    /// <param name="position">Where, in units: see <see cref="GameScreen.FromWindow"/>.</param>
    /// <param name="time">When, compared with <see cref="Time.RealMoment"/>; now unless given.</param>
    public void Touch(int pointer, TouchPhase phase, Vector2 position, double? time = null) =>
        arriving.Add(new(InputKind.Touch) { Pointer = pointer, Phase = phase, Position = position, Time = time ?? Game.Time.RealMoment });

    /// <param name="position">Where the mouse is.</param>
    /// <param name="notches">How far it was turned; up and right count positive.</param>
    /// <param name="time">When, as for <see cref="Touch"/>.</param>
    public void Wheel(Vector2 position, Vector2 notches, double? time = null) =>
        arriving.Add(new(InputKind.Wheel) { Position = position, Wheel = notches, Time = time ?? Game.Time.RealMoment });

    /// <param name="key">Which one, with those held beside it.</param>
    /// <param name="time">When, as for <see cref="Touch"/>.</param>
    public void KeyDown(KeyPress key, double? time = null) => arriving.Add(new(InputKind.KeyDown) { Key = key, Time = time ?? Game.Time.RealMoment });

    /// <param name="key">Which one.</param>
    /// <param name="time">When, as for <see cref="Touch"/>.</param>
    public void KeyUp(KeyCode key, double? time = null) => arriving.Add(new(InputKind.KeyUp) { Key = new(key), Time = time ?? Game.Time.RealMoment });

    /// <summary>Typed characters.</summary>
    public void Text(string text) => arriving.Add(new(InputKind.Text) { Text = text, Time = Game.Time.RealMoment });

    /// <summary>What an input method has composed so far and may still change; empty when it is done or has given up.</summary>
    /// <param name="text">The whole composition.</param>
    /// <param name="caret">The place in it where typing goes on.</param>
    public void Composition(string text, int caret) => arriving.Add(new(InputKind.Composition) { Text = text, Caret = caret, Time = Game.Time.RealMoment });

    /// <summary>Lets go of all that is held: the window no longer hears of fingers and keys.</summary>
    public void CancelAll()
    {
        // What has gone down since the last frame is on its way still.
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
            // A tap may move the focus, so what was typed after it waits with it.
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

    /// <summary>A touch elsewhere takes the focus away.</summary>
    internal void LeaveFocus(Graphic? touched)
    {
        if (Focus is { } focus && touched?.Object.GetAbove<Selectable>() != focus) Focus = null;
    }

    /// <summary>A control that is switched off while it is held gets no click, even if it is on again by then.</summary>
    internal void LetGo(Selectable control)
    {
        pointers.LetGo(control.Object, endsDrag: false);
        if (Focus == control) Focus = null;
    }

    /// <summary>An object that is hidden while it is held hears no more of that touch, even if it is shown again by then.</summary>
    internal void LetGo(SceneObject hidden) => pointers.LetGo(hidden, endsDrag: true);

    private bool MustKeyWait(in InputEvent item) =>
        item.Kind is InputKind.KeyDown or InputKind.KeyUp && keyboard.MustWait(item.Key.Key, item.Kind == InputKind.KeyDown);

    private void Handle(in InputEvent item, in InputEvent next)
    {
        switch (item.Kind)
        {
            case InputKind.Touch:
                pointers.Handle(item, isPassing: next is { Kind: InputKind.Touch, Phase: TouchPhase.Move } && next.Pointer == item.Pointer);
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
