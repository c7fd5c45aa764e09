using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>
/// A list of equally large cells that always stops with one cell exactly in place. It belongs on the object of its scroll view, after that component.
/// Call <see cref="Initialize"/> after filling the scroll view's content. A list without cells, or with cells of size 0, doesn't scroll.
/// </summary>
public abstract class ScrollerBase : Component, IBeginDrag, IEndDrag, IScrollWheel
{
    /// <summary>The scroll view, whose content holds the cells. The parent of the content marks the position where the selected cell rests.</summary>
    [FromScene] protected ScrollView scrollRect = null!;

    /// <summary>Duration in seconds of every animated scroll to a cell, whatever its distance.</summary>
    [FromScene] protected float scrollSeconds = 1;

    /// <summary>Units per second. When a released list gets slower than this, it scrolls to the nearest cell.</summary>
    [FromScene] protected float minScrollVelocity = 30;

    /// <summary>
    /// Whether the list is endless: the last cell is followed by the first. Cells that scroll out at one end are moved to the other end.
    /// </summary>
    [FromScene] protected bool isUnlimitedScroll;

    [FromScene] protected float spacing;
    [FromScene] protected bool isHorizontal = true;

    /// <summary>The cells in the order of their positions. In an endless list, this order changes while scrolling.</summary>
    protected readonly List<Transform> contentList = [];

    /// <summary>The cells in the order of their objects, which never changes while scrolling.</summary>
    protected readonly List<Transform> defaultContentList = [];

    /// <summary>The size of a cell in the direction of the list.</summary>
    protected float contentSize;

    /// <summary>How far the content has moved beyond the last full cell length. Always less than one cell.</summary>
    protected float scrollDistance;

    /// <summary>The content's position at the last call of <see cref="MoveCellsRound"/>.</summary>
    protected Vector3 contentLastPosition;

    /// <summary>Id of the pointer (finger or mouse) that drags the list.</summary>
    protected int finger;

    private Step? scrollStep;
    private int lastGlide;

    /// <summary>Whether no animated scroll to a cell is running.</summary>
    public bool isCompleteScroll { get; private set; }

    /// <summary>Index of the cell that is in place, or nearest to its place.</summary>
    public int selectedIndex
    {
        get
        {
            if (!CanScroll) return 0;
            var (index, count) = (-CellsMoved(), contentList.Count);
            return isUnlimitedScroll ? (index % count + count) % count : Math.Clamp(index, 0, count - 1);
        }
    }

    /// <summary>The distance from one cell to the next.</summary>
    public float contentSpace => contentSize + spacing;

    /// <summary>The anchor and pivot that every cell gets.</summary>
    protected abstract Vector2 defaultAnchor { get; }

    /// <summary>The unit vector from a cell towards the next one: to the right, or down.</summary>
    protected abstract Vector2 direction { get; }

    /// <summary>The content's position in the direction of the list.</summary>
    protected abstract float contentPosition { get; }

    protected Transform Content => scrollRect.Content;

    protected bool CanScroll => contentList.Count > 0 && contentSpace > 0;

    private bool HasSeveralCells => CanScroll && contentList.Count > 1;

    private Vector2 Place
    {
        get => new(Content.Position.X, Content.Position.Y);
        set => Content.Position = new(value, Content.Position.Z);
    }

    /// <summary>Takes the active children of the scroll view's content as cells, and selects the first one.</summary>
    public virtual void Initialize()
    {
        StopScrollStep();
        scrollRect.OnValueChanged.RemoveAllAdded();
        (scrollDistance, scrollRect.Velocity, Place, contentLastPosition) = (0, Vector2.Zero, Vector2.Zero, Vector3.Zero);
        scrollRect.OnValueChanged.Add(_ => OnScroll());
        isCompleteScroll = true;
        if (isUnlimitedScroll) SetUnlimitedScroll();
        UpdateList();
    }

    public virtual void ScrollNext()
    {
        if (!IsLastContent()) Glide(-1);
    }

    public virtual void ScrollPrev()
    {
        if (!IsFirstContent()) Glide(1);
    }

    /// <summary>
    /// Scrolls by the given number of cells: back for a positive number, forward for a negative one. Ends when the cell is in place or the scroll was
    /// stopped.
    /// </summary>
    public IEnumerator ScrollSelect(int moveValue)
    {
        if (moveValue != 0 && CanScroll) yield return Glide(moveValue);
    }

    /// <summary>Like <see cref="ScrollSelect"/>, but without an animation.</summary>
    public void ScrollSelectMoment(int moveValue)
    {
        if (moveValue == 0 || !CanScroll) return;
        StopScrollStep();
        (scrollRect.Velocity, Place) = (Vector2.Zero, PlaceAfter(moveValue));
        OnEndScroll();
    }

    /// <summary>Scrolls to a cell, unless an animated scroll is already running. An endless list takes the shorter direction.</summary>
    public void OnClickContent(int index)
    {
        if (!isCompleteScroll) return;
        var (way, count) = (selectedIndex - index, defaultContentList.Count);
        if (isUnlimitedScroll && Math.Abs(way) > MathF.Round(count * 0.5f)) way = way < 0 ? count + way : way - count;
        StartStep(ScrollSelect(way));
    }

    /// <summary>Runs an action that concerns the selected cell: at once, or after the running scroll has ended. Input is locked until then.</summary>
    public void AtRest(Action action)
    {
        if (scrollStep is { HasEnded: false }) StartStep(Arrive());
        else action();

        IEnumerator Arrive()
        {
            using (InputService.Instance.ScopeLock())
                while (scrollStep is { HasEnded: false }) yield return null;
            action();
        }
    }

    public bool IsFirstContent() => !isUnlimitedScroll && selectedIndex == 0 || !HasSeveralCells;

    public bool IsLastContent() => !isUnlimitedScroll && selectedIndex == contentList.Count - 1 || !HasSeveralCells;

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        finger = pointer.Id;
        StopScrollStep();
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        // If several fingers drag the list, only the last one counts.
        if (pointer.Id == finger) Settle();
    }

    /// <summary>Scrolls by one cell in the direction of the mouse wheel. Does nothing while an animated scroll is running.</summary>
    public virtual bool OnScrollWheel(PointerEvent pointer)
    {
        var turn = scrollRect.WheelNotchesOf(pointer);
        if (turn == Vector2.Zero) return false;
        scrollRect.Velocity = Vector2.Zero;
        if (!isCompleteScroll) return true;
        if (turn.X - turn.Y > 0) ScrollNext();
        else ScrollPrev();
        return true;
    }

    /// <summary>
    /// Called when the content has moved, for any reason, and sometimes twice for the same movement. Implementations must therefore compare the
    /// content's position with the previous one.
    /// </summary>
    protected abstract void OnScroll();

    /// <summary>Called when a scroll has ended and a cell is in place.</summary>
    protected abstract void OnEndScroll();

    protected void StopScrollStep()
    {
        scrollStep?.Stop();
        scrollStep = null;
    }

    protected void UpdateList()
    {
        contentList.Clear();
        defaultContentList.Clear();
        foreach (var child in Content.Object.Children)
            if (child.IsActive) defaultContentList.Add(child.Transform);
        contentList.AddRange(defaultContentList);
        contentSize = contentList.Count == 0 ? 0 : isHorizontal ? contentList[0].Size.X : contentList[0].Size.Y;
        SetHeight();
        UpdateContentPosition();
    }

    /// <summary>
    /// Makes the content as long as all cells, and the scroll view's viewport as long as one cell. That way the scroll range ends at the first and
    /// the last cell.
    /// </summary>
    protected void SetHeight()
    {
        if (isUnlimitedScroll) return;
        SetLength(Content, contentSpace * contentList.Count);
        SetLength(scrollRect.View, contentSpace);
    }

    protected void UpdateContentPosition()
    {
        for (var i = 0; i < contentList.Count; i++)
        {
            SetAnchorAndPivot(contentList[i], defaultAnchor);
            contentList[i].Position = new(direction * (contentSpace * i), 0);
        }
        SetCenterContent();
    }

    /// <summary>In an endless list, moves half of the cells in front of the selected one, so that there are cells on both sides.</summary>
    protected void SetCenterContent()
    {
        for (var i = 0; isUnlimitedScroll && i < contentList.Count / 2; i++) MoveLastContentToFirst();
    }

    protected void SetUnlimitedScroll()
    {
        scrollRect.Movement = ScrollMovement.Unrestricted;
        SetAnchorAndPivot(scrollRect.View, defaultAnchor);
        SetAnchorAndPivot(Content, defaultAnchor);
        contentLastPosition = new(Place, 0);
    }

    protected static void SetAnchorAndPivot(Transform rect, Vector2 vector)
    {
        var size = rect.Size;
        (rect.Pivot, rect.AnchorMin, rect.AnchorMax) = (vector, vector, vector);
        // Changing the anchors of a stretched transform changes its size, so the old size is set again.
        rect.Size = size;
    }

    protected void MoveFirstContentToLast() => Move(0, contentList.Count - 1, 1);

    protected void MoveLastContentToFirst() => Move(contentList.Count - 1, 0, -1);

    /// <summary>
    /// For <see cref="OnScroll"/>: in an endless list, moves a cell to the other end for each cell length that the list has scrolled.
    /// </summary>
    protected void MoveCellsRound()
    {
        if (!CanScroll) return;
        var way = Content.Position - contentLastPosition;
        contentLastPosition = Content.Position;
        scrollDistance += isHorizontal ? way.X : -way.Y;
        while (MathF.Abs(scrollDistance) >= contentSpace)
        {
            var isBack = scrollDistance > 0;
            scrollDistance += isBack ? -contentSpace : contentSpace;
            if (!isUnlimitedScroll) continue;
            if (isBack) MoveLastContentToFirst();
            else MoveFirstContentToLast();
        }
    }

    protected override void OnEnable()
    {
        // Hiding the list stops a running scroll. The scroll is completed when the list is shown again.
        if (CanScroll && Place != PlaceAfter(0)) Settle();
    }

    private Step Glide(int moveValue)
    {
        StopScrollStep();
        scrollRect.Velocity = Vector2.Zero;
        return scrollStep = StartStep(Scroll(PlaceAfter(moveValue)));
    }

    private void Settle()
    {
        StopScrollStep();
        if (CanScroll) scrollStep = StartStep(Snap());
    }

    private IEnumerator Snap()
    {
        AdjustFlick();
        while (scrollRect.Velocity.Length() is > 0 and var speed && speed >= minScrollVelocity) yield return null;
        yield return Scroll(PlaceAfter(0));
    }

    private IEnumerator Scroll(Vector2 toPosition)
    {
        var glide = ++lastGlide;
        isCompleteScroll = false;
        try
        {
            var from = Place;
            for (var time = 0f; time < scrollSeconds;)
            {
                time += Game.Time.Delta;
                // The velocity is reset in each frame, as the scroll view itself pulls its content back when it is beyond its ends.
                (scrollRect.Velocity, Place) = (Vector2.Zero, Vector2.Lerp(from, toPosition, MathF.Min(1, time / scrollSeconds)));
                OnScroll();
                yield return null;
            }
            (scrollRect.Velocity, Place) = (Vector2.Zero, toPosition);
            OnEndScroll();
        }
        finally
        {
            // A callback of the finished scroll may have started another one, which is not complete yet.
            if (glide == lastGlide) isCompleteScroll = true;
        }
    }

    /// <summary>
    /// Adjusts the speed of a flick so that the list runs out exactly at a cell. Otherwise it would stop between two cells and then have to scroll
    /// back.
    /// </summary>
    private void AdjustFlick()
    {
        var way = scrollRect.GlideDistance;
        if (scrollRect.Velocity.Length() < minScrollVelocity) return;
        var cells = CellsMoved(Vector2.Dot(way, direction));
        if (isUnlimitedScroll || cells <= 0 && cells > -contentList.Count) scrollRect.GlideDistance = direction * (cells * contentSpace) - Place;
    }

    /// <summary>
    /// Returns the offset of the content from its start position in cells, rounded. It is negative when the list has moved on to later cells.
    /// </summary>
    private int CellsMoved(float further = 0) => (int)MathF.Round(((isHorizontal ? contentPosition : -contentPosition) + further) / contentSpace);

    private Vector2 PlaceAfter(int moveValue) =>
        direction * ((isUnlimitedScroll ? CellsMoved() : -selectedIndex) + moveValue) * contentSpace;

    private void SetLength(Transform rect, float length) => rect.Size = isHorizontal ? rect.Size with { X = length } : rect.Size with { Y = length };

    private void Move(int from, int to, int side)
    {
        if (contentList.Count == 0) return;
        var cell = contentList[from];
        cell.Position = contentList[to].Position + new Vector3(direction * (contentSpace * side), 0);
        contentList.RemoveAt(from);
        contentList.Insert(to, cell);
    }
}
