using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>Plays one layer of an animator: its current state, and earlier states that are still fading out.</summary>
internal sealed class LayerRun(AnimatorLayer layer, AnimatorParameters parameters)
{
    /// <summary>
    /// Seconds. The search for due method calls starts this much before a state's start time, so that calls at exactly this time are included.
    /// </summary>
    private const double JustBefore = 1e-6;

    private readonly List<PlayedState> shown = new(2);

    /// <summary>Number of the frame in which the current state has reached its end. Until then a number above all others.</summary>
    private int endedInFrame;

    /// <summary>Seconds since the beginning of the current state up to which its method calls have been made.</summary>
    private double calledUpTo;

    /// <summary>Game time, in seconds, up to which the layer has advanced.</summary>
    private double upTo;
    private int begunInFrame;

    public PlayedState? Current => shown.Count > 0 ? shown[^1] : null;

    public bool IsFading => shown.Count > 1;

    /// <summary>The states shown now: those that are still fading out, then the current one.</summary>
    public ReadOnlySpan<PlayedState> Shown => CollectionsMarshal.AsSpan(shown);

    /// <summary>Number of states started so far. If it differs after a callback, the callback has started another state.</summary>
    public int StartCount { get; private set; }

    /// <summary>Starts the layer's entry state without a cross-fade from earlier states.</summary>
    public void BeginEntry()
    {
        shown.Clear();
        if (layer.Entry is { } entry) Begin(entry, 0, 0);
    }

    /// <summary>Starts a state at a time in seconds since its beginning, with a cross-fade of some seconds (0 for none).</summary>
    public void Begin(AnimatorState state, double time, float fade)
    {
        Enter(state, time, fade);
        Hold();
    }

    /// <summary>
    /// Lets time count from this moment on. Without that, the seconds that a frame spends on loading would skip the beginning of the animation.
    /// </summary>
    public void Hold() => (upTo, begunInFrame) = (Game.Time.Moment, Game.Time.Frame);

    public void Move(double now, float speed)
    {
        if (shown.Count == 0) return;
        // Leaves out the time by which the first frame after the start was late: see Time.Stall.
        if (begunInFrame == Game.Time.Frame - 1) upTo += Game.Time.Stall;
        var passed = Math.Max(0, now - upTo);
        upTo = Math.Max(now, upTo);
        // A state stays at its end for one whole frame before the next state begins, because code that waits for the end checks only once a frame.
        if (shown[^1] is { State.Next: { } next, HasEnded: true } && endedInFrame < Game.Time.Frame) Enter(next, 0, 0);
        for (var i = 0; i < shown.Count; i++)
        {
            var state = shown[i];
            state.Move(passed, speed);
            shown[i] = state;
        }
        if (shown[^1].FadeLeft == 0) shown.RemoveRange(0, shown.Count - 1);
        if (shown[^1].HasEnded) endedInFrame = Math.Min(endedInFrame, Game.Time.Frame);
    }

    public void TakeTransition()
    {
        if (shown.Count == 0) return;
        foreach (var transition in layer.Transitions)
        {
            if (!transition.IsDue(shown[^1].State, parameters)) continue;
            foreach (var condition in transition.Conditions)
                if (condition.Parameter.IsTrigger) parameters.Reset(condition.Parameter.Name);
            Begin(transition.To, 0, transition.Fade);
            return;
        }
    }

    /// <summary>
    /// Passes every <see cref="AnimatorCall"/> of the current state to the callback if its time has been reached since the last update.
    /// </summary>
    public void Call(Action<AnimatorCall> call)
    {
        if (shown.Count == 0 || shown[^1].State.Calls.Length == 0) return;
        var (state, from, to, startCount) = (shown[^1].State, calledUpTo, shown[^1].Time, StartCount);
        calledUpTo = to;
        foreach (var item in state.Calls)
        {
            var isDue = state.IsLooping && state.Length > 0
                ? Math.Floor((to - item.Time) / state.Length) > Math.Floor((from - item.Time) / state.Length)
                : item.Time > from && item.Time <= to;
            if (isDue) call(item);
            if (StartCount != startCount) return;
        }
    }

    /// <summary>Whether any of the states shown now animates the property with this index in <see cref="AnimatorController.Targets"/>.</summary>
    public bool Animates(int target)
    {
        foreach (ref readonly var played in CollectionsMarshal.AsSpan(shown))
            if (played.State.Tracks[target] is not null) return true;
        return false;
    }

    /// <param name="target">Index of the property in <see cref="AnimatorController.Targets"/>.</param>
    /// <param name="below">The property's value without this layer. States that do not animate the property show this value.</param>
    public AnimatedValue Show(int target, in AnimatedValue below)
    {
        var value = below;
        foreach (ref readonly var played in CollectionsMarshal.AsSpan(shown))
        {
            var own = played.State.Tracks[target]?.At(played.TimeInClip) ?? below;
            value = AnimatedValue.Between(value, own, played.Share) with { Discrete = own.Discrete };
        }
        return value;
    }

    public void Leave()
    {
        if (shown.Count == 0) return;
        foreach (var (parameter, value) in shown[^1].State.LeaveValues) parameters.Set(parameter, value);
    }

    /// <summary>
    /// Makes a state the current one. Unlike <see cref="Begin"/>, it doesn't restart the counting of time, so a state that follows another one
    /// already moves in the same update.
    /// </summary>
    private void Enter(AnimatorState state, double time, float fade)
    {
        Leave();
        if (fade <= 0) shown.Clear();
        var played = new PlayedState(state, time, fade, fade);
        shown.Add(played);
        calledUpTo = time - JustBefore;
        endedInFrame = played.HasEnded ? Game.Time.Frame : int.MaxValue;
        StartCount++;
    }
}
