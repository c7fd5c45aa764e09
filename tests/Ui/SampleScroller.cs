/*
 * Gives ScrollerBase the directions and anchors for both orientations, and reports each finished
 * scroll through Ends and Arrived.
 */
using System.Numerics;

namespace Tivane.Tests.Ui;

/// <summary>A plain horizontal or vertical list that counts how often a scroll has ended.</summary>
public sealed class SampleScroller : ScrollerBase
{
    public int Ends { get; private set; }

    public Action? Arrived { get; set; }

    /// <summary>
    /// Takes the number from the last character of a name, Cell3 giving 3, so it works for up to
    /// ten cells.
    /// </summary>
    public int[] Order => [.. contentList.Select(cell => cell.Object.Name[^1] - '0')];

    protected override Vector2 defaultAnchor => isUnlimitedScroll ? new(0.5f, 0.5f) : isHorizontal ? new(0, 0.5f) : new(0.5f, 1);

    protected override Vector2 direction => isHorizontal ? Vector2.UnitX : -Vector2.UnitY;

    protected override float contentPosition => isHorizontal ? Content.Position.X : Content.Position.Y;

    protected override void OnScroll() => MoveCellsRound();

    protected override void OnEndScroll()
    {
        Ends++;
        Arrived?.Invoke();
    }
}
