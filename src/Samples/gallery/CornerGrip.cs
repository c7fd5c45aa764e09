using System.Numerics;

namespace Tivane;

/// <summary>Changes the size of a pane when the player drags its lower right corner.</summary>
public sealed class CornerGrip : Component, IDrag
{
    [FromScene] public Transform? Pane { get; set; }

    [FromScene] public Vector2 Least { get; set; }

    [FromScene] public Vector2 Most { get; set; }

    public void OnDrag(PointerEvent pointer) => Pane!.Size = Vector2.Clamp(Pane.Size + pointer.Delta * new Vector2(1, -1), Least, Most);
}
