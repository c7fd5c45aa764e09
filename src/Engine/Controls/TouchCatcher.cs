using System.Numerics;

namespace Tivane.Engine;

/// <summary>An invisible graphic over the whole screen. Receives every touch that no object in front of it handles.</summary>
internal sealed class TouchCatcher : Graphic, IPointerDown
{
    public Action? Touched { get; set; }

    public override bool Contains(Vector2 point) => true;

    public void OnPointerDown(PointerEvent pointer) => Touched?.Invoke();

    protected internal override void Draw(Painter painter) { }
}
