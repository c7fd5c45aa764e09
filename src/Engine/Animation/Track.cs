namespace Tivane.Engine;

/// <summary>A keyframe: the value that a property has at a certain time.</summary>
/// <param name="Time">Seconds since the beginning of the state.</param>
/// <param name="Ease">How the value changes from the previous key to this one.</param>
internal readonly record struct TrackKey(float Time, AnimatedValue Value, EaseType Ease);

/// <summary>The keyframes of one property in one state.</summary>
/// <param name="Keys">Sorted by time; at least one.</param>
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
