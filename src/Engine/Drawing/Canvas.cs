namespace Tivane.Engine;

/// <summary>The root of interface pictures and texts. Its rectangle is what its camera sees.</summary>
public sealed class Canvas : Component
{
    /// <summary>The camera that draws it; none means the first one that sees its layer, or else the screen itself.</summary>
    [FromScene] public Camera? Camera { get; set; }

    /// <summary>Canvases of a higher order lie over others of the same camera; equal ones lie as in the tree.</summary>
    [FromScene] public int Order { get; set; }
}
