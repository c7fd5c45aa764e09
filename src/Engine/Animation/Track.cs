namespace Tivane.Engine;

/// <summary>One moment of a track.</summary>
/// <param name="Time">Seconds since the state's beginning.</param>
/// <param name="Value">What is shown then.</param>
/// <param name="Ease">How the value gets here from the one before.</param>
internal readonly record struct TrackKey(float Time, AnimatedValue Value, EaseType Ease);

/// <summary>How one property changes during a state.</summary>
/// <param name="Target">What changes.</param>
/// <param name="Keys">In the order of time, at least one.</param>
internal sealed record Track(AnimatorTarget Target, TrackKey[] Keys)
{
    public AnimatedValue At(double time)
    {
        var next = 0;
        while (next < Keys.Length && Keys[next].Time <= time) next++;
        if (next == 0) return Keys[0].Value;
        ref readonly var from = ref Keys[next - 1];
        if (next == Keys.Length) return from.Value;
        ref readonly var to = ref Keys[next];
        return AnimatedValue.Between(from.Value, to.Value, Ease.Value(to.Ease, (float)(time - from.Time) / (to.Time - from.Time)));
    }
}
