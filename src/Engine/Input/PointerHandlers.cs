namespace Tivane.Engine;

// Components handle touches by implementing these interfaces. An event goes to the nearest object, from the touched graphic upwards, that has an
// active component with the event's interface, and there to all such components. A component that is disabled during a press gets no more events of
// this press, so clean up in OnDisable.

/// <summary>
/// Is notified of every press on its object or below it, before the components that handle the press. If it returns true, these are not called: a
/// touch that stops a moving list presses nothing.
/// </summary>
public interface IPressWatcher
{
    bool OnPressBelow(PointerEvent pointer);
}

public interface IPointerDown
{
    void OnPointerDown(PointerEvent pointer);
}

/// <summary>
/// Is notified when a press ends, wherever the pointer is by then. The press also ends when the pointer starts to drag another object.
/// </summary>
public interface IPointerUp
{
    void OnPointerUp(PointerEvent pointer);
}

/// <summary>
/// Is notified when a press has ended on the object where it began, without becoming a drag. Called after <see cref="IPointerUp"/>.
/// </summary>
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

/// <summary>Is notified of every movement during a drag, including the one that started it.</summary>
public interface IDrag
{
    void OnDrag(PointerEvent pointer);
}

public interface IEndDrag
{
    void OnEndDrag(PointerEvent pointer);
}

/// <summary>
/// Decides which drags its object accepts. Without this interface, an object that handles drags accepts each one as soon as the pointer has moved by
/// <see cref="Input.DragThreshold"/>. With it, the object is asked at every movement until some object accepts; after a refusal its parents are
/// asked.
/// </summary>
public interface IDragChooser
{
    bool TakesDrag(PointerEvent pointer);
}

/// <summary>Is notified when a dragged object is released over this one.</summary>
public interface IDrop
{
    void OnDrop(PointerEvent pointer);
}

public interface IScrollWheel
{
    /// <summary>Returns false to pass the event on to the objects above.</summary>
    bool OnScrollWheel(PointerEvent pointer);
}
