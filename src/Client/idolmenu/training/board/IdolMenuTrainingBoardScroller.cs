namespace Tivane;

/// <summary>Moves the board along its way: with a finger, or by whole screens with two arrows.</summary>
public sealed class IdolMenuTrainingBoardScroller : ScrollView
{
    /// <summary>She is kept between these shares of the screen.</summary>
    private const float LeastShare = 0.2f, GreatestShare = 0.6f;

    [FromScene] private float moveSpeed = 0.3f;

    /// <summary>How much is to be seen behind the goal.</summary>
    [FromScene] private float moveMaxLimit = 200;

    /// <summary>Each is there while there is something to be seen on its side.</summary>
    [FromScene] private StandardButton next = null!, prev = null!;
    private Tween moving;

    /// <summary>How far it has been moved.</summary>
    public float Way => HorizontalPosition * Room;

    private float Room => MathF.Max(0, Content.Size.X - View.Size.X);

    /// <param name="startSquare">Where the way begins.</param>
    /// <param name="lastSquare">Where it ends.</param>
    /// <param name="nowSquare">Where she stands.</param>
    public void OnInitialization(IdolMenuTrainingBoardSquare startSquare, IdolMenuTrainingBoardSquare lastSquare, IdolMenuTrainingBoardSquare nowSquare)
    {
        Content.Size = Content.Size with { X = MathF.Max(View.Size.X, PlaceOf(lastSquare) + moveMaxLimit) };
        HorizontalPosition = nowSquare == startSquare ? 0 : ShareFor(nowSquare);
        OnValueChanged.Add(_ => ShowArrows());
        ShowArrows();
    }

    public void OnMoveNextArea() => MoveArea(View.Size.X);

    public void OnMovePrevArea() => MoveArea(-View.Size.X);

    /// <summary>Goes along with her while she runs.</summary>
    public void Follow(IdolMenuTrainingBoardSquare square, float seconds)
    {
        var place = (PlaceOf(square) - Way) / View.Size.X;
        if (place is < LeastShare or > GreatestShare) Move(PlaceOf(square) - View.Size.X * Math.Clamp(place, LeastShare, GreatestShare), seconds);
    }

    /// <summary>A finger takes over at once.</summary>
    public override void OnBeginDrag(PointerEvent pointer)
    {
        moving.Cancel();
        base.OnBeginDrag(pointer);
    }

    private float PlaceOf(IdolMenuTrainingBoardSquare square) => Content.ToLocal(square.Transform.WorldPosition).X;

    private float ShareFor(IdolMenuTrainingBoardSquare square) => Room > 0 ? Math.Clamp((PlaceOf(square) - View.Size.X / 2) / Room, 0, 1) : 0;

    /// <summary>One screen at a time, so that quick taps skip none half way.</summary>
    private void MoveArea(float distance)
    {
        if (!moving.IsRunning) Move(Way + distance, moveSpeed);
    }

    private void Move(float way, float seconds)
    {
        if (Room <= 0 || IsDragging) return;
        moving.Cancel();
        Velocity = default;
        moving = Game.Tweens.Create().Value(HorizontalPosition, Math.Clamp(way / Room, 0, 1), seconds).SetEase(EaseType.easeOutQuad)
            .OnUpdate(share => HorizontalPosition = share);
    }

    private void ShowArrows()
    {
        next.Object.Active = Room > 0 && HorizontalPosition < 0.999f;
        prev.Object.Active = Room > 0 && HorizontalPosition > 0.001f;
    }
}
