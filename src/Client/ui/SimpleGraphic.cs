using System.Numerics;

namespace Tivane;

/// <summary>A plain rectangle; a transparent one catches touches unseen.</summary>
public sealed class SimpleGraphic : Graphic
{
    protected override bool IsSolid => Color.A * Tint.A >= 1;

    protected override void Draw(Painter painter) => painter.Draw(new(Transform.Rect, Vector2.Zero, Vector2.One), null, painter.Shade(Color * Tint));
}
