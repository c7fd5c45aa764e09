namespace Tivane;

/// <summary>
/// Calculates a player's timing offset from taps to a beat. The offset is the median of the last taps, because nobody taps evenly. There is no result
/// from too few taps, or from taps that don't follow the beat.
/// </summary>
public sealed class TapMeasure
{
    private const int MaxTaps = 8, MinTaps = 3;

    /// <summary>
    /// A tap further from the median than this, in seconds, is a stray. If the share of strays is larger than the second value, the player doesn't
    /// follow the beat.
    /// </summary>
    private const double StrayDistance = 0.1, MaxStrayShare = 0.25;

    /// <summary>
    /// The largest offset, in seconds, that can result from a player's taps. With a larger one the player taps to another beat, and judgements can't
    /// be moved so far.
    /// </summary>
    private const double MaxOffset = 0.35;

    /// <summary>Steps of <see cref="Value"/> per second of offset. A step is 20 ms.</summary>
    private const double ValuePerSecond = 50;

    private readonly List<double> taps = [];

    /// <summary>Number of taps from which the timing offset is calculated.</summary>
    public int Count => taps.Count;

    /// <summary>
    /// The offset in steps of 20 ms. It is negative if the player taps late, so that notes must be judged later. Null if the taps give no result.
    /// </summary>
    public float? Value
    {
        get
        {
            if (Count < MinTaps) return null;
            List<double> sorted = [.. taps.Order()];
            var middle = (sorted[(Count - 1) / 2] + sorted[Count / 2]) / 2;
            if (Math.Abs(middle) > MaxOffset) return null;
            return taps.Count(tap => Math.Abs(tap - middle) > StrayDistance) <= Count * MaxStrayShare ? (float)(-middle * ValuePerSecond) : null;
        }
    }

    /// <param name="late">Seconds from the nearest accented beat to the tap; negative if the tap came before the beat.</param>
    public void Add(double late)
    {
        if (Count == MaxTaps) taps.RemoveAt(0);
        taps.Add(late);
    }
}
