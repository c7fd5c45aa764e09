using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Moves content that is larger than the space for it. The content's parent is that space. In both directions switched off, it is only the
/// frame of a pager: another component on its object then gets every drag.
/// </summary>
public class ScrollView : Component, IPressWatcher, IDragChooser, IBeginDrag, IDrag, IEndDrag, IScrollWheel, ILateUpdate
{
    /// <summary>A list that glides faster than this, in units a second, is stopped by a touch that presses nothing else.</summary>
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

    /// <summary>Shown while the content is longer than the view.</summary>
    [FromScene] public Scrollbar? HorizontalBar { get; set => Attach(ref field, value, MoveHorizontally); }

    [FromScene] public Scrollbar? VerticalBar { get; set => Attach(ref field, value, MoveVertically); }

    /// <summary>Called with <see cref="NormalizedPosition"/> in every frame in which content or view have moved or changed size, whatever moved them.</summary>
    [FromScene] public SceneEvent<Vector2> OnValueChanged { get; } = new();

    public Transform View => Content.Object.Parent?.Transform ?? Transform;

    /// <summary>In units a second, also while a finger moves the content. Setting it makes the content glide, and zero stops it.</summary>
    public Vector2 Velocity
    {
        get => IsDragging ? meter.Velocity : new(x.Velocity, y.Velocity);
        set
        {
            x.Glide(value.X);
            y.Glide(value.Y);
        }
    }

    /// <summary>How far the content would still glide if it met no end. Setting it makes it come to rest so far from here.</summary>
    public Vector2 GlideWay { get => Velocity / ScrollMotion.Friction; set => Velocity = value * ScrollMotion.Friction; }

    /// <summary>From 0 to 1: x is 0 at the left end, y is 1 at the top. Setting it ends a glide.</summary>
    public Vector2 NormalizedPosition
    {
        get => new(x.Share, y.Share);
        set => (HorizontalPosition, VerticalPosition) = (value.X, value.Y);
    }

    public float HorizontalPosition { get => x.Share; set => Move(x, value); }

    public float VerticalPosition { get => y.Share; set => Move(y, value); }

    /// <summary>A finger moves the content.</summary>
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
        if (pointer.On(this, View) is not { } at) return;
        // Of several fingers the one that came last moves the content.
        (IsDragging, finger) = (true, pointer.Id);
        x.BeginDrag(at.X);
        y.BeginDrag(at.Y);
        meter.Restart(PlaceOfContent, pointer.Time);
    }

    public virtual void OnDrag(PointerEvent pointer)
    {
        if (!IsDragging || pointer.Id != finger || pointer.On(this, View) is not { } at) return;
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
        var notches = TurnOf(pointer);
        if (notches.X != 0) x.Turn(notches.X);
        if (notches.Y != 0) y.Turn(notches.Y);
        return notches != Vector2.Zero;
    }

    /// <summary>The notches of the wheel that mean this view, up and right; zero where it has no use for them.</summary>
    public Vector2 TurnOf(PointerEvent pointer)
    {
        var notches = pointer.Wheel;
        // Most mice turn one way only, so a list that lies on its side goes by that too, unless a list around it has a use for it.
        if (!Vertical && notches.X == 0 && Object.Parent?.GetAbove<ScrollView>() is not { Vertical: true }) notches = new(-notches.Y, 0);
        return new(x.CanMove ? notches.X : 0, y.CanMove ? notches.Y : 0);
    }

    public void LateUpdate()
    {
        if (!IsDragging)
        {
            x.MoveOn(Game.Time.RealDelta);
            y.MoveOn(Game.Time.RealDelta);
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
        // A list that was filled just now has its length only when it has been laid out.
        Game.Layout.Run();
        axis.Share = share;
    }

    private void ReportChange()
    {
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

    // A bar has a value of its own in the scene file, which is none for the view.
    private void MoveHorizontally(float share)
    {
        if (IsActive) HorizontalPosition = share;
    }

    private void MoveVertically(float share)
    {
        if (IsActive) VerticalPosition = share;
    }
}
