/*
 * Passes the drawing order from SortingService to this object's canvas, and throws when there is
 * none.
 */
namespace QIR.CORVANTE;

public sealed class SortableCanvas : SortableObject
{
    protected override ISorted Sorted => Find<Canvas>();
}
