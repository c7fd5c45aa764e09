namespace Tivane;

/// <summary>
/// Tells from taps along with a beat how much earlier or later a player taps than he hears: by the middle of the last ones, for nobody taps evenly.
/// A tap or two tell nothing yet, and neither do taps that don't follow the beat.
/// </summary>
public sealed class TapMeasure
{
    private const int Most = 8, Least = 3;

    /// <summary>Who follows a beat taps no further from his own middle, in seconds, except now and then.</summary>
    private const double Unevenness = 0.1, MostStrays = 0.25;

    /// <summary>In seconds. Who taps further from the accents follows another beat, and no judgement can be moved so far.</summary>
    private const double Farthest = 0.35;

    /// <summary>How far the value moves for each second that a tap comes early.</summary>
    private const double ValuePerSecond = 50;

    private readonly List<double> taps = [];

    /// <summary>How many taps count so far.</summary>
    public int Count => taps.Count;

    /// <summary>In steps of 20 ms; negative for who taps late, and is to be judged later. None while the taps don't tell.</summary>
    public float? Value
    {
        get
        {
            if (Count < Least) return null;
            List<double> sorted = [.. taps.Order()];
            var middle = (sorted[(Count - 1) / 2] + sorted[Count / 2]) / 2;
            if (Math.Abs(middle) > Farthest) return null;
            return taps.Count(tap => Math.Abs(tap - middle) > Unevenness) <= Count * MostStrays ? (float)(-middle * ValuePerSecond) : null;
        }
    }

    /// <param name="late">How many seconds after the nearest accent the tap came; negative before it.</param>
    public void Add(double late)
    {
        if (Count == Most) taps.RemoveAt(0);
        taps.Add(late);
    }
}
