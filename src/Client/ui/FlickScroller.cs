using System.Numerics;

namespace Tivane;

/// <summary>
/// A list of pages that turns by one page with each horizontal swipe, and has an indicator dot for each page. Both scroll directions of its scroll
/// view are switched off, so the pages don't follow the finger.
/// </summary>
public class FlickScroller : ScrollerBase, IDrag
{
    /// <summary>How far a finger has to move to turn a page, in screen units.</summary>
    [FromScene] protected float scrollThreshold = 50;

    [FromScene] protected Template? selectedIndicatorTemplate;
    [FromScene] protected Template? indicatorTemplate;
    [FromScene] protected SceneObject? indicatorGroup;
    private readonly List<SceneObject> indicatorList = [];
    private bool isDrag;
    private Vector2 tapStartPosition;

    protected override Vector2 defaultAnchor => new(0.5f, 0.5f);

    protected override Vector2 direction => Vector2.UnitX;

    protected override float contentPosition => Content.Position.X;

    public override void Initialize()
    {
        base.Initialize();
        CreateIndicators();
    }

    public override void ScrollNext()
    {
        if (!isCompleteScroll || IsLastContent()) return;
        PlaceOtherOfTwoPages(isBefore: false);
        base.ScrollNext();
        UpdateIndicatorPosition(false);
    }

    public override void ScrollPrev()
    {
        if (!isCompleteScroll || IsFirstContent()) return;
        PlaceOtherOfTwoPages(isBefore: true);
        base.ScrollPrev();
        UpdateIndicatorPosition(true);
    }

    /// <summary>Highlights the indicator dot of a page. Called for the page that a screen starts with.</summary>
    public void OnSelectIndicatorPosition(int index)
    {
        if (indicatorList.Count > 0) indicatorList[0].SiblingIndex = index;
    }

    public override void OnBeginDrag(PointerEvent pointer) => (finger, tapStartPosition, isDrag) = (pointer.Id, pointer.Position, true);

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!isDrag || pointer.Id != finger) return;
        var way = pointer.Position.X - tapStartPosition.X;
        if (MathF.Abs(way) < scrollThreshold) return;
        isDrag = false;
        if (way > 0) ScrollPrev();
        else ScrollNext();
    }

    public override void OnEndDrag(PointerEvent pointer) => isDrag &= pointer.Id != finger;

    /// <summary>Moves the highlighted dot one position to the left or right. At either end it continues at the opposite end.</summary>
    protected void UpdateIndicatorPosition(bool isPrev)
    {
        if (indicatorList.Count == 0) return;
        // Moving an outermost dot to the other end shifts all others by one position, and so the highlighted one.
        if (isPrev) indicatorList.MinBy(indicator => indicator.SiblingIndex)!.SiblingIndex = int.MaxValue;
        else indicatorList.MaxBy(indicator => indicator.SiblingIndex)!.SiblingIndex = 0;
    }

    protected void CreateIndicators()
    {
        foreach (var indicator in indicatorList) indicator.Destroy();
        indicatorList.Clear();
        if (selectedIndicatorTemplate is null || indicatorTemplate is null) return;
        indicatorList.Add(selectedIndicatorTemplate.Create(indicatorGroup!));
        while (indicatorList.Count < contentList.Count) indicatorList.Add(indicatorTemplate.Create(indicatorGroup!));
    }

    protected override void OnScroll() => MoveCellsRound();

    protected override void OnEndScroll() { }

    /// <summary>In an endless list of only two pages, moves the hidden page to the side from which it has to slide in.</summary>
    private void PlaceOtherOfTwoPages(bool isBefore)
    {
        if (!isUnlimitedScroll || contentList.Count != 2) return;
        var isOnPlace = MathF.Abs(contentList[0].Position.X + contentPosition) < contentSpace / 2;
        if (isBefore && isOnPlace) MoveLastContentToFirst();
        else if (!isBefore && !isOnPlace) MoveFirstContentToLast();
    }
}
