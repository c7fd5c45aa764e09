using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Scrolls content inside the content's parent object, which is the visible area. With both directions switched off it moves nothing but still
/// accepts all drags, so that another component on the same object can handle them, such as a pager.
/// </summary>
public class ScrollView : Component, IPressWatcher, IDragChooser, IBeginDrag, IDrag, IEndDrag, IScrollWheel, ILateUpdate
{
    /// <summary>Units a second. A touch on a list that moves faster than this only stops the list, and presses nothing.</summary>
    private const float CatchSpeed = 150;

    private readonly VelocityMeter meter = new();
    private readonly ScrollAxis x;
    private readonly ScrollAxis y;
    private Vector3 reportedPosition;
    private Vector2 reportedSize;
    private Vector2 reportedView;
    private int finger;

    public ScrollView() => (x, y) = (new(this, 0), new(this, 1));

    [FromScene] public Transform Content { get; set; } = null!;

    [FromScene] public bool Horizontal { get; set; }

    [FromScene] public bool Vertical { get; set; } = true;

    [FromScene] public ScrollMovement Movement { get; set; }

    /// <summary>Like <see cref="VerticalBar"/>, hidden while the content can't be scrolled in the direction of the bar.</summary>
    [FromScene] public Scrollbar? HorizontalBar { get; set => Attach(ref field, value, MoveHorizontally); }

    [FromScene] public Scrollbar? VerticalBar { get; set => Attach(ref field, value, MoveVertically); }

    /// <summary>
    /// Raised with <see cref="NormalizedPosition"/> in every frame in which the content or the view has moved or changed its size, whatever the
    /// cause.
    /// </summary>
    [FromScene] public SceneEvent<Vector2> OnValueChanged { get; } = new();

    public Transform View => Content.Object.Parent?.Transform ?? Transform;

    /// <summary>
    /// Speed of the content in units a second, also while a finger moves it. Setting a speed makes the content glide; zero stops it.
    /// </summary>
    public Vector2 Velocity
    {
        get => IsDragging ? meter.Velocity : new(x.Velocity, y.Velocity);
        set
        {
            x.Glide(value.X);
            y.Glide(value.Y);
        }
    }

    /// <summary>Distance that the content would still glide if it had no ends. Setting a distance starts such a glide.</summary>
    public Vector2 GlideDistance { get => Velocity / ScrollMotion.Friction; set => Velocity = value * ScrollMotion.Friction; }

    /// <summary>Scroll position from 0 to 1: x is 0 at the left end, y is 1 at the top. Setting it stops a glide.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(x.Share, y.Share);
        set => (HorizontalPosition, VerticalPosition) = (value.X, value.Y);
    }

    public float HorizontalPosition { get => x.Share; set => Move(x, value); }

    public float VerticalPosition { get => y.Share; set => Move(y, value); }

    /// <summary>Whether a finger is dragging the content.</summary>
    protected bool IsDragging { get; private set; }

    public bool OnPressBelow(PointerEvent pointer)
    {
        var isCaught = Velocity.Length() > CatchSpeed;
        Velocity = Vector2.Zero;
        return isCaught;
    }

    public virtual bool TakesDrag(PointerEvent pointer)
    {
        var way = Vector2.Abs(pointer.Position - pointer.StartPosition);
        if (!Horizontal && !Vertical) return way.Length() >= Game.Input.DragThreshold;
        return way.X >= Game.Input.DragThreshold && x.CanMove || way.Y >= Game.Input.DragThreshold && y.CanMove;
    }

    public virtual void OnBeginDrag(PointerEvent pointer)
    {
        if (pointer.PositionOn(this, View) is not { } at) return;
        // If several fingers drag, the last one that started moves the content.
        (IsDragging, finger) = (true, pointer.Id);
        x.BeginDrag(at.X);
        y.BeginDrag(at.Y);
        meter.Restart(PlaceOfContent, pointer.Time);
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!IsDragging || pointer.Id != finger || pointer.PositionOn(this, View) is not { } at) return;
        x.Drag(at.X);
        y.Drag(at.Y);
        meter.Add(PlaceOfContent, pointer.Time);
    }

    public virtual void OnEndDrag(PointerEvent pointer)
    {
        if (!IsDragging || pointer.Id != finger) return;
        IsDragging = false;
        meter.Add(PlaceOfContent, pointer.Time);
        Velocity = meter.Velocity;
    }

    public virtual bool OnScrollWheel(PointerEvent pointer)
    {
        var notches = WheelNotchesOf(pointer);
        if (notches.X != 0) x.Turn(notches.X);
        if (notches.Y != 0) y.Turn(notches.Y);
        return notches != Vector2.Zero;
    }

    /// <summary>
    /// Returns by how many notches of the mouse wheel this view will scroll, to the right and up. Zero along an axis in which it can't scroll.
    /// </summary>
    public Vector2 WheelNotchesOf(PointerEvent pointer)
    {
        var notches = pointer.Wheel;
        // Most mice have only a vertical wheel, so it also scrolls a horizontal list, except inside a vertical one, which needs the wheel itself.
        if (!Vertical && notches.X == 0 && Object.Parent?.GetAbove<ScrollView>() is not { Vertical: true }) notches = new(-notches.Y, 0);
        return new(x.CanMove ? notches.X : 0, y.CanMove ? notches.Y : 0);
    }

    public void LateUpdate()
    {
        if (!IsDragging)
        {
            x.Update(Game.Time.RealDelta);
            y.Update(Game.Time.RealDelta);
        }
        ReportChange();
    }

    protected override void OnCreate()
    {
        if (Content is not null) return;
        Game.Log.Error($"{this} has nothing to scroll; set its content.");
        Enabled = false;
    }

    protected override void OnDisable()
    {
        IsDragging = false;
        Velocity = Vector2.Zero;
    }

    private Vector2 PlaceOfContent => new(Content.LocalPosition.X, Content.LocalPosition.Y);

    private static void Move(ScrollAxis axis, float share)
    {
        // A list that was filled in this frame has its length only after a layout.
        Game.Layout.Run();
        axis.Share = share;
    }

    private void ReportChange()
    {
        // Position is relative to the anchors, LocalPosition to the pivot of the view. Both change when the content is scrolled.
        if (Content.Position == reportedPosition && Content.Size == reportedSize && View.Size == reportedView) return;
        (reportedPosition, reportedSize, reportedView) = (Content.Position, Content.Size, View.Size);
        Show(HorizontalBar, x);
        Show(VerticalBar, y);
        OnValueChanged.Invoke(NormalizedPosition);
    }

    private static void Show(Scrollbar? bar, ScrollAxis axis)
    {
        if (!bar.Exists()) return;
        bar.Size = axis.VisibleShare;
        bar.SetQuietly(axis.Share);
        bar.Object.Active = axis.CanMove;
    }

    private static void Attach(ref Scrollbar? field, Scrollbar? bar, Action<float> move)
    {
        field?.OnValueChanged.Remove(move);
        field = bar;
        bar?.OnValueChanged.Add(move);
    }

    // Called when the scrollbar reports a value. Does nothing while the scene is loading, because the bar then only reports its initial value from
    // the scene file.
    private void MoveHorizontally(float share)
    {
        if (IsActive) HorizontalPosition = share;
    }

    private void MoveVertically(float share)
    {
        if (IsActive) VerticalPosition = share;
    }
}
