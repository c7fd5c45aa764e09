using System.Numerics;

namespace Tivane.Engine;

/// <summary>Turns the movements of fingers and mouse into the events of those that handle them.</summary>
internal sealed class Pointers
{
    private readonly List<PointerEvent> all = [];

    /// <summary>Those held at any moment of this frame.</summary>
    public List<PointerEvent> Touches { get; } = [];

    /// <summary>The one that was held first, or moved last while none is held.</summary>
    public PointerEvent Primary { get; private set; } = new();

    public void BeginFrame()
    {
        for (var i = Touches.Count - 1; i >= 0; i--)
            if (!Touches[i].IsHeld) Touches.RemoveAt(i);
        foreach (var pointer in all)
            if (!pointer.IsHeld) pointer.Forget();
    }

    /// <summary>
    /// A press lasts at least a frame, or nobody who looks once a frame would see it: an end in the frame of its beginning is put off to
    /// the next, with all that the same pointer does after it.
    /// </summary>
    public bool MustWait(int id, TouchPhase phase)
    {
        if (Find(id) is not { } pointer) return false;
        if (phase is TouchPhase.Up or TouchPhase.Cancel && pointer.IsHeld && pointer.DownFrame == Game.Time.Frame) pointer.WaitFrame = Game.Time.Frame;
        return pointer.WaitFrame == Game.Time.Frame;
    }

    /// <param name="touch">What happened.</param>
    /// <param name="isPassing">The same pointer moves on at once: nobody needs to know what lay under it here.</param>
    public void Handle(in InputEvent touch, bool isPassing)
    {
        var pointer = Find(touch.Pointer) ?? Begin(touch.Pointer, touch.Position);
        pointer.Delta = touch.Position - pointer.Position;
        (pointer.Position, pointer.Time) = (touch.Position, touch.Time);
        // Whoever looks once a frame must also see the end of a press.
        if (!Primary.IsHeld && (touch.Phase == TouchPhase.Down || Primary.UpFrame != Game.Time.Frame)) Primary = pointer;
        switch (touch.Phase)
        {
            case TouchPhase.Down:
                if (pointer.IsHeld) Cancel(pointer);
                Press(pointer);
                break;
            case TouchPhase.Up when pointer.IsHeld:
                if (pointer.Delta != Vector2.Zero) Drag(pointer);
                LookUnder(pointer);
                Lift(pointer);
                break;
            case TouchPhase.Cancel:
                Cancel(pointer);
                break;
            default:
                if (pointer.IsHeld) Drag(pointer);
                if (!isPassing) LookUnder(pointer);
                break;
        }
    }

    public void HandleWheel(in InputEvent wheel)
    {
        var pointer = Find(Input.Mouse) ?? Begin(Input.Mouse, wheel.Position);
        (pointer.Position, pointer.Time, pointer.Wheel) = (wheel.Position, wheel.Time, wheel.Wheel);
        LookUnder(pointer);
        var isTaken = false;
        for (var at = Handlers.Find<IScrollWheel>(pointer.Over?.Object); at is not null && !isTaken; at = Handlers.Find<IScrollWheel>(at.Parent))
            Handlers.Call<IScrollWheel>(at, pointer, (handler, turned) => isTaken |= handler.OnScrollWheel(turned));
        pointer.Wheel = Vector2.Zero;
    }

    /// <summary>Ends what is pressed on an object, without a click.</summary>
    /// <param name="pressed">The object.</param>
    /// <param name="endsDrag">Whether it isn't dragged any longer either.</param>
    public void LetGo(SceneObject pressed, bool endsDrag)
    {
        foreach (var pointer in Touches)
        {
            if (pointer.UpHandler == pressed) pointer.UpHandler = null;
            if (pointer.ClickHandler == pressed) pointer.ClickHandler = null;
            if (endsDrag && pointer.Dragged == pressed) pointer.Dragged = null;
        }
    }

    private PointerEvent? Find(int id)
    {
        foreach (var pointer in all)
            if (pointer.Id == id) return pointer;
        return null;
    }

    private PointerEvent Begin(int id, Vector2 position)
    {
        var pointer = FindUnused();
        if (pointer is null) all.Add(pointer = new());
        (pointer.Id, pointer.Position) = (id, position);
        return pointer;
    }

    /// <summary>Some systems give every touch a new number; the object of a former one serves again.</summary>
    private PointerEvent? FindUnused()
    {
        foreach (var pointer in all)
            if (pointer.Id != Input.Mouse && !Touches.Contains(pointer)) return pointer;
        return null;
    }

    private void Press(PointerEvent pointer)
    {
        (pointer.IsHeld, pointer.IsCancelled, pointer.DownFrame) = (true, false, Game.Time.Frame);
        (pointer.StartPosition, pointer.StartTime) = (pointer.Position, pointer.Time);
        if (!Touches.Contains(pointer)) Touches.Add(pointer);
        LookUnder(pointer);
        pointer.Pressed = pointer.Over;
        Game.Input.LeaveFocus(pointer.Pressed);
        if (IsTakenAbove(pointer)) return;
        pointer.UpHandler = Handlers.Find<IPointerUp>(pointer.Pressed?.Object);
        pointer.ClickHandler = Handlers.Find<IPointerClick>(pointer.Pressed?.Object);
        Handlers.Call<IPointerDown>(Handlers.Find<IPointerDown>(pointer.Pressed?.Object), pointer, static (handler, pointer) => handler.OnPointerDown(pointer));
    }

    private static bool IsTakenAbove(PointerEvent pointer)
    {
        var isTaken = false;
        for (var at = pointer.Pressed?.Object; at is not null; at = at.Parent)
            for (var i = 0; i < at.Components.Count; i++)
                if (at.Components[i] is IPressWatcher watcher && at.Components[i].IsActive) isTaken |= watcher.OnPressBelow(pointer);
        return isTaken;
    }

    private void Lift(PointerEvent pointer)
    {
        (pointer.IsHeld, pointer.UpFrame) = (false, Game.Time.Frame);
        EndPress(pointer);
        if (pointer.ClickHandler is { } clicked && clicked == Handlers.Find<IPointerClick>(pointer.Over?.Object))
            Handlers.Call<IPointerClick>(clicked, pointer, static (handler, pointer) => handler.OnPointerClick(pointer));
        if (pointer.Dragged is not null)
            Handlers.Call<IDrop>(Handlers.Find<IDrop>(pointer.Over?.Object), pointer, static (handler, pointer) => handler.OnDrop(pointer));
        EndTouch(pointer);
    }

    private void Cancel(PointerEvent pointer)
    {
        if (pointer.IsHeld)
        {
            (pointer.IsHeld, pointer.UpFrame, pointer.IsCancelled) = (false, Game.Time.Frame, true);
            EndPress(pointer);
            EndTouch(pointer);
        }
        pointer.Over = null;
        Hover(pointer, null);
    }

    private static void EndPress(PointerEvent pointer)
    {
        var handler = pointer.UpHandler;
        pointer.UpHandler = null;
        Handlers.Call<IPointerUp>(handler, pointer, static (handler, pointer) => handler.OnPointerUp(pointer));
    }

    private static void EndTouch(PointerEvent pointer)
    {
        Handlers.Call<IEndDrag>(pointer.Dragged, pointer, static (handler, pointer) => handler.OnEndDrag(pointer));
        (pointer.Dragged, pointer.ClickHandler) = (null, null);
        // A lifted finger is nowhere; a mouse still lies where it was.
        if (pointer.Id != Input.Mouse) Hover(pointer, null);
    }

    private static void Drag(PointerEvent pointer)
    {
        if (pointer.Dragged is null) BeginDrag(pointer);
        Handlers.Call<IDrag>(pointer.Dragged, pointer, static (handler, pointer) => handler.OnDrag(pointer));
    }

    private static void BeginDrag(PointerEvent pointer)
    {
        var at = pointer.Pressed?.Object;
        while (at is not null && !TakesDrag(at, pointer)) at = at.Parent;
        if (at is null) return;
        pointer.ClickHandler = null;
        if (pointer.UpHandler != at)
        {
            pointer.IsCancelled = true;
            EndPress(pointer);
            pointer.IsCancelled = false;
        }
        pointer.Dragged = at;
        Handlers.Call<IBeginDrag>(at, pointer, static (handler, pointer) => handler.OnBeginDrag(pointer));
    }

    private static bool TakesDrag(SceneObject at, PointerEvent pointer)
    {
        var (hasHandler, hasChooser) = (false, false);
        for (var i = 0; i < at.Components.Count; i++)
        {
            if (!at.Components[i].IsActive) continue;
            hasHandler |= at.Components[i] is IBeginDrag or IDrag;
            if (at.Components[i] is not IDragChooser chooser) continue;
            hasChooser = true;
            if (chooser.TakesDrag(pointer)) return true;
        }
        return hasHandler && !hasChooser && Vector2.Distance(pointer.Position, pointer.StartPosition) >= Game.Input.DragThreshold;
    }

    private static void LookUnder(PointerEvent pointer)
    {
        pointer.Over = Game.Display.TargetAt(pointer.Position);
        Hover(pointer, Handlers.Find<IPointerEnter>(pointer.Over?.Object));
    }

    private static void Hover(PointerEvent pointer, SceneObject? over)
    {
        if (pointer.HoverHandler == over) return;
        var before = pointer.HoverHandler;
        pointer.HoverHandler = over;
        Handlers.Call<IPointerExit>(before, pointer, static (handler, pointer) => handler.OnPointerExit(pointer));
        Handlers.Call<IPointerEnter>(over, pointer, static (handler, pointer) => handler.OnPointerEnter(pointer));
    }
}
