using System.Numerics;

namespace Tivane;

/// <summary>
/// The list of song covers beside the list of titles. It ignores touches, as <see cref="LiveSelectScroller"/> moves it together with the titles. The
/// cover in the middle is the largest.
/// </summary>
public sealed class LiveSelectJacketScroller : ScrollerBase
{
    /// <summary>
    /// Heights from which a cover's scale is calculated. It falls evenly from 1 at <see cref="endPosition"/> to 0 at <see cref="controlPosition"/>,
    /// but never below <see cref="minScale"/>. Covers between <see cref="startPosition"/> and <see cref="endPosition"/> keep their scale.
    /// </summary>
    [FromScene] private Transform startPosition = null!, controlPosition = null!, endPosition = null!;
    [FromScene] private float minScale = 0.8f;

    /// <summary>The lower edge of the screen's header. Covers fade out as they approach it.</summary>
    [FromScene] private Transform upperEdge = null!;
    private readonly List<CanvasGroup> canvasGroups = [];

    protected override Vector2 defaultAnchor => new(0.5f);

    protected override Vector2 direction => -Vector2.UnitY;

    protected override float contentPosition => Content.Position.Y;

    public override void Initialize()
    {
        base.Initialize();
        canvasGroups.Clear();
        foreach (var cell in defaultContentList) canvasGroups.Add(cell.Object.Get<CanvasGroup>()!);
        UpdateJacketScale();
    }

    /// <summary>Moves the covers together with the titles: by one cover for each title.</summary>
    /// <param name="contentPosition">The vertical position of the content of the title list.</param>
    /// <param name="musicObjectSize">The distance from one title to the next.</param>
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
        for (var i = 0; i < canvasGroups.Count; i++)
        {
            var cell = defaultContentList[i];
            var place = cell.WorldPosition.Y;
            canvasGroups[i].Alpha = Math.Clamp((edge - place) / (cell.Size.Y / 2 * cell.Scale.Y), 0, 1);
            var height = MathF.Abs(place);
            if (MathF.Abs(start) <= height && height <= MathF.Abs(end)) continue;
            var share = control == end ? 0 : Math.Clamp((height - control) / (end - control), 0, 1);
            cell.Scale = new(new Vector2(MathF.Max(share, minScale)), 1);
        }
    }
}
