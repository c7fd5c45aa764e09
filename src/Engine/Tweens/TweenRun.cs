using System.Numerics;

namespace Tivane.Engine;

/// <summary>
/// State of a running <see cref="Tween"/>. The object is pooled: after the tween has ended, it is reused for another one with a new id.
/// </summary>
internal sealed class TweenRun : IPooled
{
    /// <summary>Writes the animated property. Null for a tween that only counts or waits.</summary>
    private NumberAccess? access;

    /// <summary>The transform or component that is animated. If it is destroyed, the tween ends.</summary>
    private object? target;
    private bool isFinishing;

    /// <summary>Game time, in seconds, up to which the tween has advanced.</summary>
    private double upTo;
    private int begunInFrame;

    /// <summary>Id of the running tween; 0 after its end.</summary>
    public int Id { get; set; }

    /// <summary>Whether the tween has something to animate. False between its creation and the first call of <see cref="Drive"/>.</summary>
    public bool IsSet { get; private set; }

    public bool IsPaused { get; set; }

    /// <summary>Null until the movement starts, unless set: the start value is then read from the target.</summary>
    public Vector4? From { get; set; }
    public Vector4 To { get; set; }

    /// <summary>The control points of a Bézier curve; null for a straight movement.</summary>
    public (Vector4 First, Vector4 Second)? ControlPoints { get; set; }
    public EaseType Ease { get; set; }
    public float Duration { get; set; }

    /// <summary>Remaining seconds before the movement starts.</summary>
    public double Delay { get; set; }

    /// <summary>Seconds since the end of the delay, over all passes.</summary>
    public double Elapsed { get; set; }

    /// <summary>How often the movement runs; <see cref="Tween.Endless"/> for no end.</summary>
    public int Passes { get; set; }

    /// <summary>Whether every second pass runs backwards.</summary>
    public bool IsReturning { get; set; }
    public Action<float>? Updated { get; set; }
    public Action? Completed { get; set; }
    public SequenceRun? Sequence { get; set; }

    private bool IsTargetGone => target is Component { IsDestroyed: true } or Transform { Object.IsDestroyed: true };

    private double Total => Passes < 0 ? double.PositiveInfinity : Duration * Passes;

    /// <summary>Sets what the tween animates, and starts it.</summary>
    public void Drive(NumberAccess? access, object? target, Vector4 to, float seconds)
    {
        (this.access, this.target, To, Duration) = (access, target ?? this.target, to, seconds);
        (From, ControlPoints, Elapsed, IsSet) = (null, null, 0, true);
        // Starts from the current moment instead of the beginning of the frame. Otherwise time spent on loading in this frame would cut off the start
        // of the movement.
        (upTo, begunInFrame) = (Game.Time.Moment, Game.Time.Frame);
    }

    public void SetTarget(Transform place)
    {
        if (access != NumberAccess.Alpha) target = place;
        else target = NumberAccess.FindAlpha(place.Object)
            ?? throw new InvalidOperationException($"'{place.Object}' has no alpha; it needs a CanvasGroup or something that is drawn.");
    }

    public void Move(double now)
    {
        // Leaves out the time by which the first frame after the start was late: see Time.Stall.
        if (begunInFrame == Game.Time.Frame - 1) upTo += Game.Time.Stall;
        var passed = Math.Max(0, now - upTo);
        upTo = Math.Max(now, upTo);
        if (!IsSet) return;
        if (IsTargetGone)
        {
            End(false);
            return;
        }
        if (IsPaused || Sequence?.IsCurrent(Id) == false) return;
        Delay -= passed;
        if (Delay > 0) return;
        // The part of this frame that lies after the end of the delay already counts for the movement.
        Elapsed += Math.Min(passed, -Delay);
        Delay = 0;
        var id = Id;
        Apply();
        if (Id == id && Elapsed >= Total) End(true);
    }

    public void BeginAt(double time) => upTo = time;

    public void Apply()
    {
        if (!IsSet || IsTargetGone) return;
        var value = ValueNow();
        access?.Write(target!, value);
        Updated?.Invoke(value.X);
    }

    public void Finish()
    {
        // An update callback may call Finish again during the last update; that must not recurse.
        if (isFinishing || !IsSet) return;
        isFinishing = true;
        var id = Id;
        (Passes, Delay) = (Math.Max(1, Passes), 0);
        (Elapsed, upTo) = (Total, Game.Time.Moment);
        Apply();
        if (Id == id) End(true);
    }

    public void End(bool complete)
    {
        var (completed, sequence, overrun) = (Completed, Sequence, Elapsed - Total);
        Game.Tweens.Forget(Id);
        Id = 0;
        try
        {
            if (complete) completed?.Invoke();
        }
        finally
        {
            sequence?.StartNext(upTo - Math.Max(0, overrun));
        }
    }

    public void Reset()
    {
        (access, target, From, ControlPoints, Updated, Completed, Sequence) = (null, null, null, null, null, null, null);
        (IsSet, IsPaused, IsReturning, isFinishing) = (false, false, false, false);
        (Ease, Delay, Elapsed, Passes) = (EaseType.linear, 0, 0, 1);
    }

    public override string ToString() => target is null ? "a tween" : $"a tween of {(target as Transform)?.Object ?? target}";

    private Vector4 ValueNow()
    {
        var from = From ??= access?.Read(target!) ?? default;
        var share = Engine.Ease.Value(Ease, ShareNow());
        if (ControlPoints is not var (first, second)) return share == 1 ? To : from + (To - from) * share;
        var rest = 1 - share;
        return from * (rest * rest * rest) + first * (3 * rest * rest * share) + second * (3 * rest * share * share) + To * (share * share * share);
    }

    private float ShareNow()
    {
        var passes = Duration > 0 ? Elapsed / Duration : double.PositiveInfinity;
        var pass = Passes < 0 ? Math.Floor(passes) : Math.Min(Math.Floor(passes), Passes - 1);
        if (double.IsInfinity(pass)) return 1;
        var share = (float)Math.Min(1, passes - pass);
        return IsReturning && pass % 2 == 1 ? 1 - share : share;
    }
}
