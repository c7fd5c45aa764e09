using System.Runtime.InteropServices;

namespace Tivane.Engine;

/// <summary>A layer at work: the state that it shows now, over those that it still fades out from.</summary>
internal sealed class LayerRun(AnimatorLayer layer, AnimatorParameters parameters)
{
    /// <summary>Calls at the very beginning are due as well.</summary>
    private const double JustBefore = 1e-6;

    private readonly List<PlayedState> shown = new(2);
    private int endedInFrame;
    private double calledUpTo;

    /// <summary>Game time up to which it has moved.</summary>
    private double upTo;
    private int begunInFrame;

    public PlayedState? Current => shown.Count > 0 ? shown[^1] : null;

    public bool IsFading => shown.Count > 1;

    /// <summary>The current state comes last.</summary>
    public ReadOnlySpan<PlayedState> Shown => CollectionsMarshal.AsSpan(shown);

    /// <summary>Grows with every beginning of a state, so that a caller sees whether a call has changed it.</summary>
    public int Beginnings { get; private set; }

    /// <summary>As if nothing had been before.</summary>
    public void BeginEntry()
    {
        shown.Clear();
        if (layer.Entry is { } entry) Begin(entry, 0, 0);
    }

    /// <summary>Takes effect at once.</summary>
    public void Begin(AnimatorState state, double time, float fade)
    {
        Enter(state, time, fade);
        Hold();
    }

    /// <summary>Time counts from this moment: a stall in this frame must not eat up the beginning.</summary>
    public void Hold() => (upTo, begunInFrame) = (Game.Time.Moment, Game.Time.Frame);

    public void Move(double now, float speed)
    {
        if (shown.Count == 0) return;
        if (begunInFrame == Game.Time.Frame - 1) upTo += Game.Time.Stall;
        var passed = Math.Max(0, now - upTo);
        upTo = Math.Max(now, upTo);
        // Whoever waits for the end of a state looks once a frame, so it stays at its end for a whole one.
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

    public void TakeChange()
    {
        if (shown.Count == 0) return;
        foreach (var change in layer.Changes)
        {
            if (!change.IsOpen(shown[^1].State, parameters)) continue;
            foreach (var condition in change.Conditions)
                if (condition.Parameter.IsTrigger) parameters.Reset(condition.Parameter.Name);
            Begin(change.To, 0, change.Fade);
            return;
        }
    }

    /// <summary>Does the calls that have become due since the last time.</summary>
    public void Call(Action<AnimatorCall> call)
    {
        if (shown.Count == 0 || shown[^1].State.Calls.Length == 0) return;
        var (state, from, to, beginning) = (shown[^1].State, calledUpTo, shown[^1].Time, Beginnings);
        calledUpTo = to;
        foreach (var item in state.Calls)
        {
            var isDue = state.IsLooping && state.Length > 0
                ? Math.Floor((to - item.Time) / state.Length) > Math.Floor((from - item.Time) / state.Length)
                : item.Time > from && item.Time <= to;
            if (isDue) call(item);
            if (Beginnings != beginning) return;
        }
    }

    /// <summary>Whether a state that is shown has something to say about a target.</summary>
    public bool Changes(int target)
    {
        foreach (ref readonly var played in CollectionsMarshal.AsSpan(shown))
            if (played.State.Tracks[target] is not null) return true;
        return false;
    }

    /// <param name="target">Its place among the controller's targets.</param>
    /// <param name="below">What it has without this layer, and so in states that don't change it.</param>
    public AnimatedValue Show(int target, in AnimatedValue below)
    {
        var value = below;
        foreach (ref readonly var played in CollectionsMarshal.AsSpan(shown))
        {
            var own = played.State.Tracks[target]?.At(played.TimeInClip) ?? below;
            value = AnimatedValue.Between(value, own, played.Share) with { Thing = own.Thing };
        }
        return value;
    }

    public void Leave()
    {
        if (shown.Count == 0) return;
        foreach (var (parameter, value) in shown[^1].State.LeaveValues) parameters.Set(parameter, value);
    }

    private void Enter(AnimatorState state, double time, float fade)
    {
        Leave();
        if (fade <= 0) shown.Clear();
        var played = new PlayedState(state, time, fade, fade);
        shown.Add(played);
        calledUpTo = time - JustBefore;
        endedInFrame = played.HasEnded ? Game.Time.Frame : int.MaxValue;
        Beginnings++;
    }
}
