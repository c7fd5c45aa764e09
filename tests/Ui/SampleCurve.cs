/*
 * Supplies the vertical direction and anchor for a BezierCurveScroller, sets up the curve before
 * the base class initialises, and places the cells on it then and after each scroll movement.
 */
using System.Numerics;

namespace Tivane.Tests.Ui;

/// <summary>A vertical endless list whose cells follow a curve.</summary>
public sealed class SampleCurve : BezierCurveScroller
{
    protected override Vector2 defaultAnchor => new(0.5f);

    protected override Vector2 direction => -Vector2.UnitY;

    protected override float contentPosition => Content.Position.Y;

    public override void Initialize()
    {
        SetBezierPosition();
        base.Initialize();
        UpdateContentsPosition();
    }

    protected override void OnScroll()
    {
        // Cells change ends first, so that the curve is applied to their new places.
        MoveCellsRound();
        UpdateContentsPosition();
    }

    protected override void OnEndScroll() { }
}
