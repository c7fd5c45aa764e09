using System.Collections;
using System.Numerics;

namespace Tivane;

/// <summary>
/// A list of equal cells that always comes to rest with one of them exactly in place. It stands on the object of its scroll view, behind it;
/// whoever has filled the view's content calls <see cref="Initialize"/>. Without cells, or with cells of no size, there is nothing to scroll.
/// </summary>
public abstract class ScrollerBase : Component, IBeginDrag, IEndDrag, IScrollWheel
{
    /// <summary>Its content holds the cells, and the content's parent is the place in which one of them rests.</summary>
    [FromScene] protected ScrollView scrollRect = null!;

    /// <summary>How long every glide takes that leads to a cell.</summary>
    [FromScene] protected float scrollSeconds = 1;

    /// <summary>Slower than this, in units a second, a released list is led to the nearest cell.</summary>
    [FromScene] protected float minScrollVelocity = 30;

    /// <summary>The last cell is followed by the first: those that leave one end come back at the other.</summary>
    [FromScene] protected bool isUnlimitedScroll;

    [FromScene] protected float spacing;
    [FromScene] protected bool isHorizontal = true;

    /// <summary>The cells in the order in which they lie, which changes in an endless list.</summary>
    protected readonly List<Transform> contentList = [];

    /// <summary>The cells in the order of their objects.</summary>
    protected readonly List<Transform> defaultContentList = [];

    /// <summary>The length of a cell along the list.</summary>
    protected float contentSize;

    /// <summary>How far the content has moved since a cell last changed ends.</summary>
    protected float scrollDistance;

    protected Vector3 contentLastPosition;

    /// <summary>The finger that drags the list.</summary>
    protected int finger;

    private Step? scrollStep;
    private int lastGlide;

    /// <summary>No glide is under way that leads to a cell.</summary>
    public bool isCompleteScroll { get; private set; }

    /// <summary>The cell that is in place, or nearest to it.</summary>
    public int selectedIndex
    {
        get
        {
            if (!CanScroll) return 0;
            var (index, count) = (-CellsMoved(), contentList.Count);
            return isUnlimitedScroll ? (index % count + count) % count : Math.Clamp(index, 0, count - 1);
        }
    }

    /// <summary>From one cell to the next.</summary>
    public float contentSpace => contentSize + spacing;

    /// <summary>The anchor and pivot of every cell.</summary>
    protected abstract Vector2 defaultAnchor { get; }

    /// <summary>One unit from a cell towards the next: to the right, or down.</summary>
    protected abstract Vector2 direction { get; }

    /// <summary>Where the content is, along the list.</summary>
    protected abstract float contentPosition { get; }

    protected Transform Content => scrollRect.Content;

    protected bool CanScroll => contentList.Count > 0 && contentSpace > 0;

    private bool HasOthers => CanScroll && contentList.Count > 1;

    private Vector2 Place
    {
        get => new(Content.Position.X, Content.Position.Y);
        set => Content.Position = new(value, Content.Position.Z);
    }

    /// <summary>Takes the content's active children for its cells and begins at the first one.</summary>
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

    /// <summary>Glides by so many cells, backwards where the number is above 0, and ends when the list has arrived or was stopped on its way.</summary>
    public IEnumerator ScrollSelect(int moveValue)
    {
        if (moveValue != 0 && CanScroll) yield return Glide(moveValue);
    }

    /// <summary>The same without a glide.</summary>
    public void ScrollSelectMoment(int moveValue)
    {
        if (moveValue == 0 || !CanScroll) return;
        StopScrollStep();
        (scrollRect.Velocity, Place) = (Vector2.Zero, PlaceAfter(moveValue));
        OnEndScroll();
    }

    /// <summary>Brings a cell into place, in an endless list by the shorter way round.</summary>
    public void OnClickContent(int index)
    {
        if (!isCompleteScroll) return;
        var (way, count) = (selectedIndex - index, defaultContentList.Count);
        if (isUnlimitedScroll && Math.Abs(way) > MathF.Round(count * 0.5f)) way = way < 0 ? count + way : way - count;
        StartStep(ScrollSelect(way));
    }

    /// <summary>Does at once what is about the cell in place, or when the one that is on its way has arrived. Nothing else is touched until then.</summary>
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

    public bool IsFirstContent() => !isUnlimitedScroll && selectedIndex == 0 || !HasOthers;

    public bool IsLastContent() => !isUnlimitedScroll && selectedIndex == contentList.Count - 1 || !HasOthers;

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        finger = pointer.Id;
        StopScrollStep();
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        // Of several fingers the last one moves the list.
        if (pointer.Id == finger) Settle();
    }

    /// <summary>A notch of the wheel is a cell.</summary>
    public virtual bool OnScrollWheel(PointerEvent pointer)
    {
        var turn = scrollRect.TurnOf(pointer);
        if (turn == Vector2.Zero) return false;
        scrollRect.Velocity = Vector2.Zero;
        if (!isCompleteScroll) return true;
        if (turn.X - turn.Y > 0) ScrollNext();
        else ScrollPrev();
        return true;
    }

    /// <summary>
    /// The content has moved. It is called for every reason there is, sometimes twice, so it has to go by how far the content is from where it
    /// was before.
    /// </summary>
    protected abstract void OnScroll();

    /// <summary>A cell has come into place.</summary>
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

    /// <summary>Makes the content as long as its cells, and the view as long as one: so the view's own ends are the first and the last cell.</summary>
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

    /// <summary>An endless list has as many cells on either side of the one in place.</summary>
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
        // One that was stretched stays as large as it was.
        rect.Size = size;
    }

    protected void MoveFirstContentToLast() => Move(0, contentList.Count - 1, 1);

    protected void MoveLastContentToFirst() => Move(contentList.Count - 1, 0, -1);

    /// <summary>For <see cref="OnScroll"/>: in an endless list, lets the cells that were left behind by a whole step come back at the other end.</summary>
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
        // Hidden on its way, it still has to arrive.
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
        Aim();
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
                // Beyond its ends, the view pulls at the content too.
                (scrollRect.Velocity, Place) = (Vector2.Zero, Vector2.Lerp(from, toPosition, MathF.Min(1, time / scrollSeconds)));
                OnScroll();
                yield return null;
            }
            (scrollRect.Velocity, Place) = (Vector2.Zero, toPosition);
            OnEndScroll();
        }
        finally
        {
            // Whoever hears of the end may have begun the next one.
            if (glide == lastGlide) isCompleteScroll = true;
        }
    }

    /// <summary>Lets a flick run out in a cell's place rather than between two, from where the list would have to turn back.</summary>
    private void Aim()
    {
        var way = scrollRect.GlideWay;
        if (scrollRect.Velocity.Length() < minScrollVelocity) return;
        var cells = CellsMoved(Vector2.Dot(way, direction));
        if (isUnlimitedScroll || cells <= 0 && cells > -contentList.Count) scrollRect.GlideWay = direction * (cells * contentSpace) - Place;
    }

    /// <summary>How many cells the content lies ahead of its beginning, to the nearest; below 0 once the list has moved on.</summary>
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
