namespace Tivane.Engine;

// A component takes part in touches by these interfaces. An event goes to the nearest object, from the touched graphic upwards, that has
// an active component for it, and there to all such components. One that is switched off while it is held is told nothing more: let go
// in OnDisable.

/// <summary>
/// Hears of every press on its object or below it, before the press counts. True takes it away from whoever it was meant for: a touch that
/// stops a gliding list presses nothing.
/// </summary>
public interface IPressWatcher
{
    bool OnPressBelow(PointerEvent pointer);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>The end of a press, wherever the pointer is by then. A press that turns into a drag of another object ends there.</summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>A press that ended where it began and did not become a drag. Comes after the pointer's up.</summary>
public interface IPointerClick
{
    void OnPointerClick(PointerEvent pointer);
}

public interface IPointerEnter
{
    void OnPointerEnter(PointerEvent pointer);
}

public interface IPointerExit
{
    void OnPointerExit(PointerEvent pointer);
}

public interface IBeginDrag
{
    void OnBeginDrag(PointerEvent pointer);
}

/// <summary>Every movement of a drag, its first one included.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}

public interface IEndDrag
{
    void OnEndDrag(PointerEvent pointer);
}

/// <summary>
/// Chooses its drags. Everything that handles drags takes one as soon as the pointer has moved by <see cref="Input.DragThreshold"/>; with
/// this, an object is asked at every movement until somebody takes it, and what it leaves is offered to those above.
/// </summary>
public interface IDragChooser
{
    bool TakesDrag(PointerEvent pointer);
}

/// <summary>Something was dragged here and let go.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent pointer);
}

public interface IScrollWheel
{
    /// <summary>False leaves it to those above.</summary>
    bool OnScrollWheel(PointerEvent pointer);
}
