using System.Numerics;

namespace Tivane;

/// <summary>A rectangle of one colour. A fully transparent one is used as an invisible touch area.</summary>
public sealed class SimpleGraphic : Graphic
{
    protected override bool IsSolid => Color.A * Tint.A >= 1;

    protected override void Draw(Painter painter) => painter.Draw(new(Transform.Rect, Vector2.Zero, Vector2.One), null, painter.Shade(Color * Tint));
}
