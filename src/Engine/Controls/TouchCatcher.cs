using System.Numerics;

namespace Tivane.Engine;

/// <summary>Lies invisibly over the whole screen and takes every touch that nothing in front of it wants.</summary>
internal sealed class TouchCatcher : Graphic, IPointerDown
{
    public Action? Touched { get; set; }

    public override bool Contains(Vector2 point) => true;

    public void OnPointerDown(PointerEvent pointer) => Touched?.Invoke();

    protected internal override void Draw(Painter painter) { }
}
