namespace Tivane;

/// <summary>
/// Tells from taps along with a beat how much earlier or later a player taps than he hears: by the middle of the last ones, for nobody taps evenly.
/// What was set before has a say too, so that a tap or two without care change nothing.
/// </summary>
/// <param name="before">The value that was set before.</param>
public sealed class TapMeasure(float before)
{
    /// <summary>So many taps count, and what was set before weighs as much as some of them.</summary>
    private const int Most = 8, WeightOfBefore = 3;

    /// <summary>Who taps so many seconds from every accent has missed it, as he would miss a note.</summary>
    private const double Missed = 0.15;

    /// <summary>The value's ends, and how far it moves for each second that a tap comes early.</summary>
    private const float Furthest = 5, ValuePerSecond = 50;

    private readonly List<float> taps = [];

    /// <summary>How many taps count so far.</summary>
    public int Count => taps.Count;

    /// <summary>In steps of 20 ms; negative for who taps late, and is to be judged later.</summary>
    public float Value
    {
        get
        {
            List<float> all = [.. taps, .. Enumerable.Repeat(before, WeightOfBefore)];
            all.Sort();
            return Math.Clamp((all[(all.Count - 1) / 2] + all[all.Count / 2]) / 2, -Furthest, Furthest);
        }
    }

    /// <param name="late">How many seconds after its accent the tap came; negative before it.</param>
    /// <returns>Whether it counts.</returns>
    public bool Add(double late)
    {
        if (Math.Abs(late) > Missed) return false;
        if (Count == Most) taps.RemoveAt(0);
        taps.Add((float)(-late * ValuePerSecond));
        return true;
    }
}
