using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// Handle of a value that changes over time, such as a position or an alpha. <see cref="Tweens.Create"/> returns it empty, but with an
/// <see cref="Id"/>; the tween starts when a method such as <see cref="Move"/> sets what it animates. Its last update applies exactly the end value;
/// then the completion callbacks run. A handle may be kept after the tween has ended: its methods do nothing then.
/// </summary>
public readonly record struct Tween : IWaitable
{
    /// <summary>As the number of passes in <see cref="Loop"/> and <see cref="PingPong"/>: repeats until the tween is cancelled.</summary>
    public const int Endless = -1;

    private readonly TweenRun? run;

    internal Tween(TweenRun run) => (this.run, Id) = (run, run.Id);

    /// <summary>Unique among all tweens and sequences, and never reused. 0 only for a default handle.</summary>
    public int Id { get; }

    /// <summary>True from the start to the end of the tween, also while it is paused or delayed; false while it is still empty.</summary>
    public bool IsRunning => Run is { IsSet: true };

    public bool IsPaused => Run is { IsPaused: true };

    bool IWaitable.IsDone => !IsRunning;

    private TweenRun? Run => run?.Id == Id ? run : null;

    /// <summary>Counts from one number to another without changing an object. Callbacks of <see cref="OnUpdate"/> get the number.</summary>
    public Tween Value(float from, float to, float seconds) => Drive(null, null, new(to), seconds).SetFrom(from);

    /// <summary>Waits. Callbacks of <see cref="OnUpdate"/> get the elapsed fraction of the time, from 0 to 1.</summary>
    public Tween Timer(float seconds) => Value(0, 1, seconds);

    public Tween Alpha(CanvasGroup group, float to, float seconds) => Drive(NumberAccess.Alpha, group, new(to), seconds);

    public Tween Alpha(Graphic graphic, float to, float seconds) => Drive(NumberAccess.Alpha, graphic, new(to), seconds);

    /// <summary>Animates <see cref="Transform.Position"/>, which is relative to the anchors.</summary>
    public Tween Move(Transform target, Vector3 to, float seconds) => Drive(NumberAccess.Position, target, new(to, 0), seconds);

    public Tween MoveLocal(Transform target, Vector3 to, float seconds) => Drive(NumberAccess.LocalPosition, target, new(to, 0), seconds);

    public Tween MoveWorld(Transform target, Vector3 to, float seconds) => Drive(NumberAccess.WorldPosition, target, new(to, 0), seconds);

    /// <summary>Animates only x of the local position; other tweens or code may change y and z meanwhile.</summary>
    public Tween MoveLocalX(Transform target, float to, float seconds) => Drive(NumberAccess.LocalX, target, new(to), seconds);

    /// <summary>Moves in world space along a cubic Bézier curve with two control points.</summary>
    public Tween MoveAlong(Transform target, Vector3 from, Vector3 firstControl, Vector3 secondControl, Vector3 to, float seconds)
    {
        MoveWorld(target, to, seconds).SetFrom(from);
        if (Run is { } run) run.ControlPoints = (new(firstControl, 0), new(secondControl, 0));
        return this;
    }

    public Tween Scale(Transform target, Vector3 to, float seconds) => Drive(NumberAccess.Scale, target, new(to, 0), seconds);

    /// <summary>Animates the numbers in <see cref="Transform.Angles"/>, in degrees, so 0 to 720 makes two full turns.</summary>
    public Tween Rotate(Transform target, Vector3 to, float seconds) => Drive(NumberAccess.Angles, target, new(to, 0), seconds);

    public Tween Resize(Transform target, Vector2 to, float seconds) => Drive(NumberAccess.Size, target, new(to, 0, 0), seconds);

    /// <summary>Sets the start value. Without one, the tween starts from the value that its target has when the delay is over.</summary>
    public Tween SetFrom(Vector3 from)
    {
        if (Run is { } run) run.From = new(from, 0);
        return this;
    }

    public Tween SetFrom(float from) => SetFrom(new Vector3(from, 0, 0));

    public Tween SetTo(Vector3 to)
    {
        if (Run is { } run) run.To = new(to, 0);
        return this;
    }

    public Tween SetTo(float to) => SetTo(new Vector3(to, 0, 0));

    /// <summary>
    /// Animates the same property, such as the alpha or the position, of another object. A tween that only counts or waits ends when this object is
    /// destroyed.
    /// </summary>
    public Tween SetTarget(Transform target)
    {
        Run?.SetTarget(target);
        return this;
    }

    /// <summary>Sets the easing curve. The default is linear.</summary>
    public Tween SetEase(EaseType ease)
    {
        if (Run is { } run) run.Ease = ease;
        return this;
    }

    public Tween SetDelay(float seconds)
    {
        if (Run is { } run) run.Delay = seconds;
        return this;
    }

    public Tween SetDuration(float seconds)
    {
        if (Run is { } run) run.Duration = seconds;
        return this;
    }

    /// <summary>Sets how many seconds of the movement have passed. The next update continues from there.</summary>
    public Tween SetElapsed(float seconds)
    {
        if (Run is { } run) run.Elapsed = seconds;
        return this;
    }

    /// <summary>Repeats the movement, always from the start value to the end value.</summary>
    public Tween Loop(int passes = Endless)
    {
        if (Run is { } run) (run.Passes, run.IsReturning) = (passes, false);
        return this;
    }

    /// <summary>Repeats the movement, every second time backwards. After an even number of passes the target has its start value again.</summary>
    public Tween PingPong(int passes = Endless)
    {
        if (Run is { } run) (run.Passes, run.IsReturning) = (passes, true);
        return this;
    }

    /// <summary>Adds a callback that gets the current value after each update; of a vector it gets only x.</summary>
    public Tween OnUpdate(Action<float> listener)
    {
        if (Run is { } run) run.Updated += listener;
        return this;
    }

    public Tween OnComplete(Action listener)
    {
        if (Run is { } run) run.Completed += listener;
        return this;
    }

    /// <summary>Applies the current value to the target immediately instead of at the next update of all tweens.</summary>
    public Tween UpdateNow()
    {
        Run?.Apply();
        return this;
    }

    public Tween Pause()
    {
        if (Run is { } run) run.IsPaused = true;
        return this;
    }

    public Tween Resume()
    {
        if (Run is { } run) run.IsPaused = false;
        return this;
    }

    /// <summary>Stops the tween. Its target keeps the current value.</summary>
    /// <param name="complete">Whether the completion callbacks run.</param>
    public void Cancel(bool complete = false) => Run?.End(complete);

    /// <summary>Applies the end value immediately, then runs the completion callbacks.</summary>
    public void Finish() => Run?.Finish();

    internal void JoinSequence(SequenceRun sequence)
    {
        if (Run is { } run) run.Sequence = sequence;
    }

    internal void BeginAt(double time) => Run?.BeginAt(time);

    private Tween Drive(NumberAccess? access, object? target, Vector4 to, float seconds)
    {
        Run?.Drive(access, target, to, seconds);
        return this;
    }
}
