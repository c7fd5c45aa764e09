using System.Numerics;

namespace Tivane;

/// <summary>The covers beside the titles. The titles move them, so their own scroll view takes no touches; the one in the middle is the largest.</summary>
public sealed class LiveSelectJacketScroller : ScrollerBase
{
    /// <summary>A cover is whole at the height of the end, and smallest at that of the control point. Those between start and end keep their size.</summary>
    [FromScene] private Transform startPosition = null!, controlPosition = null!, endPosition = null!;
    [FromScene] private float minScale = 0.8f;

    /// <summary>Covers fade as they pass this height, below the header.</summary>
    [FromScene] private Transform upperEdge = null!;
    private readonly List<CanvasGroup> looks = [];

    protected override Vector2 defaultAnchor => new(0.5f);

    protected override Vector2 direction => -Vector2.UnitY;

    protected override float contentPosition => Content.Position.Y;

    public override void Initialize()
    {
        base.Initialize();
        looks.Clear();
        foreach (var cell in defaultContentList) looks.Add(cell.Object.Get<CanvasGroup>()!);
        UpdateJacketScale();
    }

    /// <summary>A title's way is a cover's way.</summary>
    /// <param name="contentPosition">Where the titles are.</param>
    /// <param name="musicObjectSize">From one title to the next.</param>
    public void UpdateJaketPosition(float contentPosition, float musicObjectSize)
    {
        if (!CanScroll || musicObjectSize <= 0) return;
        Content.Position = Content.Position with { Y = contentPosition * contentSpace / musicObjectSize };
        OnScroll();
    }

    protected override void OnScroll()
    {
        MoveCellsRound();
        UpdateJacketScale();
    }

    protected override void OnEndScroll() => UpdateJacketScale();

    private void UpdateJacketScale()
    {
        var (start, control, end, edge) =
            (startPosition.WorldPosition.Y, controlPosition.WorldPosition.Y, endPosition.WorldPosition.Y, upperEdge.WorldPosition.Y);
        for (var i = 0; i < looks.Count; i++)
        {
            var cell = defaultContentList[i];
            var place = cell.WorldPosition.Y;
            looks[i].Alpha = Math.Clamp((edge - place) / (cell.Size.Y / 2 * cell.Scale.Y), 0, 1);
            var height = MathF.Abs(place);
            if (MathF.Abs(start) <= height && height <= MathF.Abs(end)) continue;
            var share = control == end ? 0 : Math.Clamp((height - control) / (end - control), 0, 1);
            cell.Scale = new(new Vector2(MathF.Max(share, minScale)), 1);
        }
    }
}
