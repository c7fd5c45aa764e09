namespace Tivane;

/// <summary>Scrolls the training board horizontally: by dragging, or by whole screens with two arrow buttons.</summary>
public sealed class IdolMenuTrainingBoardScroller : ScrollView
{
    /// <summary>While the idol's figure runs, it is kept between these fractions of the visible width.</summary>
    private const float LeastShare = 0.2f, GreatestShare = 0.6f;

    /// <summary>How long it takes to scroll by one screen, in seconds.</summary>
    [FromScene] private float moveSpeed = 0.3f;

    /// <summary>Space to the right of the training board's last square, in units.</summary>
    [FromScene] private float moveMaxLimit = 200;

    /// <summary>Arrow buttons. Each is hidden while the training board can't be scrolled further in its direction.</summary>
    [FromScene] private StandardButton next = null!, prev = null!;
    private Tween moving;

    /// <summary>How far the training board is scrolled from its left end, in units.</summary>
    public float ScrolledDistance => HorizontalPosition * ScrollRange;

    private float ScrollRange => MathF.Max(0, Content.Size.X - View.Size.X);

    /// <param name="nowSquare">The square on which the idol's figure stands. At first the board is scrolled to this square.</param>
    public void OnInitialization(IdolMenuTrainingBoardSquare startSquare, IdolMenuTrainingBoardSquare lastSquare, IdolMenuTrainingBoardSquare nowSquare)
    {
        Content.Size = Content.Size with { X = MathF.Max(View.Size.X, PlaceOf(lastSquare) + moveMaxLimit) };
        HorizontalPosition = nowSquare == startSquare ? 0 : ShareFor(nowSquare);
        OnValueChanged.Add(_ => ShowArrows());
        ShowArrows();
    }

    public void OnMoveNextArea() => MoveArea(View.Size.X);

    public void OnMovePrevArea() => MoveArea(-View.Size.X);

    /// <summary>Scrolls the board while the idol's figure runs to a square, so that the figure stays visible.</summary>
    public void Follow(IdolMenuTrainingBoardSquare square, float seconds)
    {
        var place = (PlaceOf(square) - ScrolledDistance) / View.Size.X;
        if (place is < LeastShare or > GreatestShare) Move(PlaceOf(square) - View.Size.X * Math.Clamp(place, LeastShare, GreatestShare), seconds);
    }

    /// <summary>Stops an automatic scroll at once when the player starts to drag the training board.</summary>
    public override void OnBeginDrag(PointerEvent pointer)
    {
        moving.Cancel();
        base.OnBeginDrag(pointer);
    }

    private float PlaceOf(IdolMenuTrainingBoardSquare square) => Content.ToLocal(square.Transform.WorldPosition).X;

    private float ShareFor(IdolMenuTrainingBoardSquare square) => ScrollRange > 0 ? Math.Clamp((PlaceOf(square) - View.Size.X / 2) / ScrollRange, 0, 1) : 0;

    /// <summary>
    /// Scrolls the training board by one screen. Does nothing while the previous scroll is still running, because the board would then stop between
    /// two screens.
    /// </summary>
    private void MoveArea(float distance)
    {
        if (!moving.IsRunning) Move(ScrolledDistance + distance, moveSpeed);
    }

    private void Move(float distance, float seconds)
    {
        if (ScrollRange <= 0 || IsDragging) return;
        moving.Cancel();
        Velocity = default;
        moving = Game.Tweens.Create().Value(HorizontalPosition, Math.Clamp(distance / ScrollRange, 0, 1), seconds).SetEase(EaseType.easeOutQuad)
            .OnUpdate(share => HorizontalPosition = share);
    }

    private void ShowArrows()
    {
        next.Object.Active = ScrollRange > 0 && HorizontalPosition < 0.999f;
        prev.Object.Active = ScrollRange > 0 && HorizontalPosition > 0.001f;
    }
}
