using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// The handle of one movement over time. <see cref="Tweens.Create"/> makes it empty, with its <see cref="Id"/>; it runs from the moment in which
/// one of the first group of methods tells it what to do. After its end a handle does nothing, so it can be kept without care.
/// Its first update shows the beginning, its last one shows the target exactly; the completion follows.
/// </summary>
public readonly record struct Tween : IWaitable
{
    /// <summary>For <see cref="Loop"/> and <see cref="PingPong"/>: until it is cancelled.</summary>
    public const int Endless = -1;

    private readonly TweenRun? run;

    internal Tween(TweenRun run) => (this.run, Id) = (run, run.Id);

    /// <summary>Never 0 for a tween that was created, and never given to another.</summary>
    public int Id { get; }

    /// <summary>From the moment in which it got something to do until its end, also while it is paused or delayed.</summary>
    public bool IsRunning => Run is { IsSet: true };

    public bool IsPaused => Run is { IsPaused: true };

    bool IWaitable.IsDone => !IsRunning;

    private TweenRun? Run => run?.Id == Id ? run : null;

    /// <summary>Only counts; listen with <see cref="OnUpdate"/>.</summary>
    public Tween Value(float from, float to, float seconds) => Drive(null, null, new(to), seconds).SetFrom(from);

    /// <summary>Only waits; its updates get the share of the time that has passed.</summary>
    public Tween Timer(float seconds) => Value(0, 1, seconds);

    public Tween Alpha(CanvasGroup group, float to, float seconds) => Drive(NumberAccess.Alpha, group, new(to), seconds);

    public Tween Alpha(Graphic graphic, float to, float seconds) => Drive(NumberAccess.Alpha, graphic, new(to), seconds);

    /// <summary>Moves <see cref="Transform.Position"/>, which is seen from the anchors.</summary>
    public Tween Move(Transform target, Vector3 to, float seconds) => Drive(NumberAccess.Position, target, new(to, 0), seconds);

    public Tween MoveLocal(Transform target, Vector3 to, float seconds) => Drive(NumberAccess.LocalPosition, target, new(to, 0), seconds);

    public Tween MoveWorld(Transform target, Vector3 to, float seconds) => Drive(NumberAccess.WorldPosition, target, new(to, 0), seconds);

    /// <summary>Moves along x and leaves the rest of the local position to others.</summary>
    public Tween MoveLocalX(Transform target, float to, float seconds) => Drive(NumberAccess.LocalX, target, new(to), seconds);

    /// <summary>Moves in the scene's space along a cubic Bézier curve, which the two points between pull towards them.</summary>
    public Tween MoveAlong(Transform target, Vector3 from, Vector3 firstPull, Vector3 secondPull, Vector3 to, float seconds)
    {
        MoveWorld(target, to, seconds).SetFrom(from);
        if (Run is { } run) run.Pulls = (new(firstPull, 0), new(secondPull, 0));
        return this;
    }

    public Tween Scale(Transform target, Vector3 to, float seconds) => Drive(NumberAccess.Scale, target, new(to, 0), seconds);

    /// <summary>Turns by way of the numbers in <see cref="Transform.Angles"/>: from 0 to 720 is twice around.</summary>
    public Tween Rotate(Transform target, Vector3 to, float seconds) => Drive(NumberAccess.Angles, target, new(to, 0), seconds);

    public Tween Resize(Transform target, Vector2 to, float seconds) => Drive(NumberAccess.Size, target, new(to, 0, 0), seconds);

    /// <summary>Where it begins; otherwise it begins at what it finds when its time comes.</summary>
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

    /// <summary>Drives the same of another object: its alpha, say, or its place. One that only counts ends with the object.</summary>
    public Tween SetTarget(Transform target)
    {
        Run?.SetTarget(target);
        return this;
    }

    /// <summary>Linear unless another is set.</summary>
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

    /// <summary>Goes on as if so much time had passed, from its next update on.</summary>
    public Tween SetElapsed(float seconds)
    {
        if (Run is { } run) run.Elapsed = seconds;
        return this;
    }

    /// <summary>Begins anew after each pass.</summary>
    public Tween Loop(int passes = Endless)
    {
        if (Run is { } run) (run.Passes, run.IsReturning) = (passes, false);
        return this;
    }

    /// <summary>Goes back at every second pass, so that an even number of passes ends where it began.</summary>
    public Tween PingPong(int passes = Endless)
    {
        if (Run is { } run) (run.Passes, run.IsReturning) = (passes, true);
        return this;
    }

    /// <summary>Called after each update with the present value, of a place or size with its x.</summary>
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

    /// <summary>Shows its present value at once rather than at the end of this frame.</summary>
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

    /// <summary>Ends it where it is.</summary>
    /// <param name="complete">Whether its completion is called.</param>
    public void Cancel(bool complete = false) => Run?.End(complete);

    /// <summary>Jumps to its end: one last update on the target, then the completion.</summary>
    public void Finish() => Run?.Finish();

    internal void AwaitTurn(SequenceRun sequence)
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
