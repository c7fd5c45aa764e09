using System.Numerics;

namespace Tivane.Engine;

/// <summary>Converts the movements of fingers and mouse into calls of the components that handle them, such as <see cref="IPointerClick"/>.</summary>
internal sealed class Pointers
{
    private readonly List<PointerEvent> all = [];

    /// <summary>The pointers that were held at any time in this frame.</summary>
    public List<PointerEvent> Touches { get; } = [];

    /// <summary>The pointer that was pressed first; while none is held, the one that has moved last.</summary>
    public PointerEvent Primary { get; private set; } = new();

    public void BeginFrame()
    {
        for (var i = Touches.Count - 1; i >= 0; i--)
            if (!Touches[i].IsHeld) Touches.RemoveAt(i);
        foreach (var pointer in all)
            if (!pointer.IsHeld) pointer.Forget();
    }

    /// <summary>
    /// Whether an event has to be postponed to the next frame. If a press would end in the frame in which it began, its end and all later events of
    /// the pointer are postponed, so that code which checks the input once a frame can see the press.
    /// </summary>
    public bool MustWait(int id, TouchPhase phase)
    {
        if (Find(id) is not { } pointer) return false;
        if (phase is TouchPhase.Up or TouchPhase.Cancel && pointer.IsHeld && pointer.DownFrame == Game.Time.Frame) pointer.WaitFrame = Game.Time.Frame;
        return pointer.WaitFrame == Game.Time.Frame;
    }

    /// <param name="isFollowedByMove">
    /// Whether the same pointer moves on immediately after this event. To save time, the graphic at this position is then not looked up.
    /// </param>
    public void Handle(in InputEvent touch, bool isFollowedByMove)
    {
        var pointer = Find(touch.Pointer) ?? Begin(touch.Pointer, touch.Position);
        pointer.Delta = touch.Position - pointer.Position;
        (pointer.Position, pointer.Time) = (touch.Position, touch.Time);
        // A pointer lifted in this frame stays the primary one unless another one is pressed, so that code which checks the input once a frame sees
        // the release.
        if (!Primary.IsHeld && (touch.Phase == TouchPhase.Down || Primary.UpFrame != Game.Time.Frame)) Primary = pointer;
        switch (touch.Phase)
        {
            case TouchPhase.Down:
                if (pointer.IsHeld) Cancel(pointer);
                Press(pointer);
                break;
            case TouchPhase.Up when pointer.IsHeld:
                if (pointer.Delta != Vector2.Zero) Drag(pointer);
                UpdateOver(pointer);
                Lift(pointer);
                break;
            case TouchPhase.Cancel:
                Cancel(pointer);
                break;
            default:
                if (pointer.IsHeld) Drag(pointer);
                if (!isFollowedByMove) UpdateOver(pointer);
                break;
        }
    }

    public void HandleWheel(in InputEvent wheel)
    {
        var pointer = Find(Input.Mouse) ?? Begin(Input.Mouse, wheel.Position);
        (pointer.Position, pointer.Time, pointer.Wheel) = (wheel.Position, wheel.Time, wheel.Wheel);
        UpdateOver(pointer);
        var isTaken = false;
        for (var at = Handlers.Find<IScrollWheel>(pointer.Over?.Object); at is not null && !isTaken; at = Handlers.Find<IScrollWheel>(at.Parent))
            Handlers.Call<IScrollWheel>(at, pointer, (handler, turned) => isTaken |= handler.OnScrollWheel(turned));
        pointer.Wheel = Vector2.Zero;
    }

    /// <summary>Ends the presses on an object, without a click.</summary>
    /// <param name="endsDrag">Whether the object is no longer dragged either.</param>
    public void CancelPress(SceneObject pressed, bool endsDrag)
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

    /// <summary>Returns the event object for a new finger, or for the first event of the mouse.</summary>
    private PointerEvent Begin(int id, Vector2 position)
    {
        var pointer = FindUnused();
        if (pointer is null) all.Add(pointer = new());
        (pointer.Id, pointer.Position) = (id, position);
        return pointer;
    }

    /// <summary>
    /// Returns the object of a lifted finger, for reuse by a finger with another id. Null if there is none.
    /// </summary>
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
        UpdateOver(pointer);
        pointer.Pressed = pointer.Over;
        Game.Input.LeaveFocus(pointer.Pressed);
        if (IsSuppressed(pointer)) return;
        pointer.UpHandler = Handlers.Find<IPointerUp>(pointer.Pressed?.Object);
        pointer.ClickHandler = Handlers.Find<IPointerClick>(pointer.Pressed?.Object);
        Handlers.Call<IPointerDown>(Handlers.Find<IPointerDown>(pointer.Pressed?.Object), pointer, static (handler, pointer) => handler.OnPointerDown(pointer));
    }

    /// <summary>
    /// Notifies all <see cref="IPressWatcher"/> components of a press. Returns true if one of them takes it, so that it must not reach other
    /// components.
    /// </summary>
    private static bool IsSuppressed(PointerEvent pointer)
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
        // A lifted finger no longer hovers over anything. The mouse still does after its button is released, so its hover state is kept.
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
        // The press ends for the component that handled it, unless the same object is dragged now.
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

    private static void UpdateOver(PointerEvent pointer)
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
