/*
 * Sorts a renderer in the same numbering as canvases and particle systems; it must be on this
 * object.
 */
namespace QIR.CORVANTE;

public sealed class SortableRenderer : SortableObject
{
    protected override ISorted Sorted => Find<Renderer>();
}
